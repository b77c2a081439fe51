import { createAction, createReducer } from '@reduxjs/toolkit';
import type { SinglePaymentRequestBody } from '@/api/endpoints/singlePaymentRequests';
import { ShareType } from '@/api/entities/enumerations';
import type { ContactPickerContact } from '@/members/pickedContacts';
import type { PickedImage } from '@/platform/pictures/imagePicker';
import {
  DEFAULT_REDUCER_STATE as NO_SHARES,
  type ShareReducerState,
  shareReducerBuilder,
} from './shareReducer';

/** A request while it is being composed. */
export type SinglePaymentRequestReducerState = ShareReducerState & {
  description: string;
  image: PickedImage | null;
  isVariableAmount: boolean;
  /** In the order in which they were picked. */
  contacts: ContactPickerContact[];
};

const DEFAULT_REDUCER_STATE: SinglePaymentRequestReducerState = {
  ...NO_SHARES,
  description: '',
  image: null,
  isVariableAmount: false,
  contacts: [],
};

export const singlePaymentRequestUpdateDescriptionAction =
  createAction<string>('UpdateDescription');
export const singlePaymentRequestUpdateVariableAmountAction =
  createAction<boolean>('UpdateVariableAmount');
export const updateImage = createAction<PickedImage | undefined>('UpdateImage');
/** Replaces the participants. Who stays keeps their share, and the others start with one part. */
export const updateContacts = createAction<ContactPickerContact[]>('UpdateContacts');

export const singlePaymentRequestReducer = createReducer(DEFAULT_REDUCER_STATE, (builder) => {
  shareReducerBuilder(builder);
  builder
    .addCase(singlePaymentRequestUpdateDescriptionAction, (state, { payload }) => {
      state.description = payload;
    })
    .addCase(singlePaymentRequestUpdateVariableAmountAction, (state, { payload }) => {
      state.isVariableAmount = payload;
    })
    .addCase(updateImage, (state, { payload }) => {
      state.image = payload ?? null;
    })
    .addCase(updateContacts, (state, { payload }) => {
      state.contacts = payload;
      const earlier = state.shares;
      state.shares = {};
      for (const { container } of payload) {
        const { id } = container;
        const meta = { type: ShareType.Factor, multiplier: 1 };
        state.shares[id] = earlier?.[id] ?? { id, meta };
      }
    });
});

export type RequestKind = 'open' | 'split';

/** What is validated and sent. An open request leaves out participants that were chosen earlier. */
export const valuesOf = (draft: SinglePaymentRequestReducerState, kind: RequestKind) => ({
  // A total that follows the exact shares is 0 when they are all empty.
  amount: { ...draft.amount, fractional: draft.amount.fractional || null },
  description: draft.description,
  isVariableAmount: draft.isVariableAmount,
  shares: kind === 'split' ? draft.shares : null,
});

/** Whether nothing is missing. What is filled in may still be wrong, which a press then shows. */
export const isFilledIn = (draft: SinglePaymentRequestReducerState, kind: RequestKind) =>
  draft.description.trim() !== '' &&
  (Boolean(draft.amount.fractional) || draft.isVariableAmount) &&
  (kind === 'open' || draft.contacts.length > 0);

export function requestBodyOf(
  draft: SinglePaymentRequestReducerState,
  kind: RequestKind,
): SinglePaymentRequestBody {
  const { amount, description, isVariableAmount, shares } = valuesOf(draft, kind);
  const fields = { amount, description: description.trim(), variable_amount: isVariableAmount };
  if (!shares) {
    return { single_payment_request: { ...fields, public: false, open: true, splitted: false } };
  }
  const single_payables_attributes = draft.contacts.flatMap(({ container: { id, nickname } }) => {
    const share = shares[id];
    if (!share) return [];
    return {
      splitted_user_id: id,
      splitted_user_nickname: nickname,
      amount: { fractional: share.amount?.fractional ?? 0, currency: amount.currency },
      meta: share.meta,
    };
  });
  return {
    single_payment_request: {
      ...fields,
      public: true,
      open: false,
      splitted: true,
      single_payables_attributes,
    },
  };
}
