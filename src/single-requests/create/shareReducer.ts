import { type ActionReducerMapBuilder, createAction } from '@reduxjs/toolkit';
import { sumBy } from 'es-toolkit/math';
import { mapValues } from 'es-toolkit/object';
import { ShareType } from '@/api/entities/enumerations';
import { DEFAULT_CURRENCY } from '@/api/limits';
import { findByIsoOrDefault } from '@/money/currencies/currency';
import { type Amounts, changeCurrency, type OpenAmount } from '@/money/split/changeCurrency';
import { shuffle } from '@/money/split/shuffle';
import { unitOfShares } from '@/money/split/unitOfShares';

export type ShareReducerEntry = {
  id: string;
  amount?: OpenAmount;
  /** Factor shares divide the total minus the exact shares, in proportion to their multipliers. */
  meta: { type: ShareType; multiplier: number };
};

export type ShareReducerState = {
  amount: OpenAmount;
  /** Keyed by member id. */
  shares: Record<string, ShareReducerEntry> | null;
  /** The amounts before the currency was changed. */
  typedAmounts: Amounts;
  metadata: {
    /** The member whose multiplier was changed last. Leftover units go to the others. */
    id?: string | null;
    hasAnyShares: boolean;
    shareCount: number;
    amountTouched: boolean;
  };
};

export const DEFAULT_REDUCER_STATE: ShareReducerState = {
  amount: { fractional: null, currency: DEFAULT_CURRENCY },
  shares: null,
  typedAmounts: {},
  metadata: { hasAnyShares: false, shareCount: 0, amountTouched: false },
};

const ShareReducerAction = {
  UpdateCurrency: 'UpdateCurrency',
  UpdateFractional: 'UpdateFractional',
  UpdateShare: 'UpdateShare',
  Recalculate: 'Recalculate',
  Increment: 'Increment',
  Decrement: 'Decrement',
  Reset: 'Reset',
  ResetMetadataId: 'ResetMetadataId',
} as const;

type OfMember = { id: string };

export const shareUpdateCurrencyAction = createAction<{ currency: string }>(
  ShareReducerAction.UpdateCurrency,
);
export const shareUpdateFractionalAction = createAction<{ fractional: number | null }>(
  ShareReducerAction.UpdateFractional,
);
export const shareUpdateShareAction = createAction<OfMember & { fractional: number | null }>(
  ShareReducerAction.UpdateShare,
);
/** Recalculates the shares. Dispatch it after every change. */
export const shareRecalculateAction = createAction<{ updateFractional: boolean }>(
  ShareReducerAction.Recalculate,
);
export const shareIncrementAction = createAction<OfMember>(ShareReducerAction.Increment);
export const shareDecrementAction = createAction<OfMember>(ShareReducerAction.Decrement);
export const shareResetAction = createAction<{ multiplier: number }>(ShareReducerAction.Reset);
export const shareResetMetadataIdAction = createAction(ShareReducerAction.ResetMetadataId);

/** Adds the cases for splitting a total among members to an editor's reducer. */
export function shareReducerBuilder<State extends ShareReducerState>(
  editor: ActionReducerMapBuilder<State>,
) {
  // The cast is safe: these cases don't touch the fields that the editor adds.
  const builder = editor as unknown as ActionReducerMapBuilder<ShareReducerState>;
  builder
    .addCase(shareUpdateCurrencyAction, (state, { payload: { currency } }) => {
      const amounts = mapValues(state.shares ?? {}, ({ amount }) => amount);
      changeCurrency({ total: state.amount, ...amounts }, currency, state.typedAmounts);
    })
    .addCase(shareUpdateFractionalAction, (state, { payload: { fractional } }) => {
      if (fractional === state.amount.fractional) return;
      state.amount.fractional = fractional || null;
      state.metadata.amountTouched = Boolean(fractional);
    })
    .addCase(shareUpdateShareAction, (state, { payload: { id, fractional } }) => {
      const share = state.shares?.[id];
      if (!share) return;
      state.metadata.id = undefined;
      share.meta = { type: ShareType.Exact, multiplier: 0 };
      setAmount(share, fractional, state.amount.currency);
    })
    .addCase(shareRecalculateAction, (state, { payload: { updateFractional } }) => {
      const shares = sharesOf(state);
      const factors = shares.filter(isFactor);
      const exactSum = sumBy(shares, (share) =>
        isFactor(share) ? 0 : (share.amount?.fractional ?? 0),
      );
      state.metadata.shareCount = shares.filter(counts).length;
      state.metadata.hasAnyShares = state.metadata.shareCount > 0;

      if (factors.length > 0) {
        distributeRemainder(state, factors, (state.amount.fractional ?? 0) - exactSum);
      } else if (updateFractional && !state.metadata.amountTouched && shares.length > 0) {
        state.amount.fractional = exactSum;
      }
    })
    .addCase(shareIncrementAction, (state, { payload: { id } }) => {
      const share = state.shares?.[id];
      if (!share) return;
      state.metadata.id = id;
      share.meta = { type: ShareType.Factor, multiplier: share.meta.multiplier + 1 };
    })
    .addCase(shareDecrementAction, (state, { payload: { id } }) => {
      const share = state.shares?.[id];
      if (!share) return;
      state.metadata.id = id;
      if (share.meta.multiplier > 1) share.meta.multiplier -= 1;
      else clear(share);
    })
    .addCase(shareResetAction, (state, { payload: { multiplier } }) => {
      for (const share of sharesOf(state)) {
        if (multiplier > 0) share.meta = { type: ShareType.Factor, multiplier };
        else clear(share);
      }
    })
    .addCase(shareResetMetadataIdAction, (state) => {
      state.metadata.id = null;
    });
}

function distributeRemainder(
  { amount: { currency }, metadata }: ShareReducerState,
  factors: ShareReducerEntry[],
  remainder: number,
) {
  const unit = unitOfShares(findByIsoOrDefault(currency), [remainder]);
  const units = remainder / unit;
  const perMultiplier = units / sumBy(factors, (share) => share.meta.multiplier);
  const parts = factors.map((share) => ({
    share,
    count: Math.floor(share.meta.multiplier * perMultiplier),
  }));

  // Leftover units go to the other members, so that the amount just adjusted stays stable.
  const leftover = units - sumBy(parts, ({ count }) => count);
  const others = parts.filter(({ share }) => share.id !== metadata.id);
  const receivers = shuffle(others.length > 0 ? others : parts);
  for (const [place, part] of receivers.entries()) {
    part.count += Math.ceil((leftover - place) / receivers.length);
  }

  for (const { share, count } of parts) setAmount(share, count * unit, currency);
}

/** Mutates the amount, so that an unchanged one keeps its identity and causes no re-render. */
function setAmount(share: ShareReducerEntry, fractional: number | null, currency: string) {
  if (share.amount) Object.assign(share.amount, { fractional, currency });
  else share.amount = { fractional, currency };
}

/** Takes a member out of the split. */
function clear(share: ShareReducerEntry) {
  share.meta = { type: ShareType.Exact, multiplier: 0 };
  if (share.amount) share.amount.fractional = null;
}

const sharesOf = (state: ShareReducerState) => Object.values(state.shares ?? {});
const isFactor = ({ meta }: ShareReducerEntry) => meta.type === ShareType.Factor;
const counts = ({ amount, meta }: ShareReducerEntry) =>
  (amount?.fractional ?? 0) > 0 || meta.multiplier > 0;
