import { PayableState, PaymentState } from '@/api/entities/enumerations';
import { isRefusal } from '@/api/errors';
import type { Amount } from '@/api/records/amount';
import type { Payment } from '@/api/records/payables';
import { hasMovedMoney } from '@/payables/effectivePayment';
import { getDirectPayableItemContainerSelector } from '@/payables/selectors';
import { getPaymentThunk } from '@/payables/thunks';
import type { PaymentParams } from '@/shell/routing/screenParams';
import { addStartedPayments } from '@/state/slices/localSettings';
import { getPayableItem, getPayableItemByIdSelector } from '@/state/slices/payableItems';
import type { AppThunk, RootState } from '@/state/types';

const toInputs = (people: unknown, { fractional, currency }: Amount, message?: string) =>
  JSON.stringify([people, fractional, currency, message]);

/**
 * Equal for the same people, amount and message. Undefined if others have made the payable, for which
 * the server takes money only once.
 */
function inputsOf(state: RootState, params: PaymentParams) {
  if ('payerMemberId' in params) {
    const { payerMemberId, beneficiaryMemberId, sourceFractional, sourceCurrency } = params;
    const amount = { fractional: sourceFractional, currency: sourceCurrency };
    return toInputs([payerMemberId, beneficiaryMemberId], amount, params.description);
  }
  if ('directPayableId' in params) {
    const direct = getDirectPayableItemContainerSelector(state, params.directPayableId);
    if (!direct) return undefined;
    const { beneficiary, amount, description } = direct.direct_payable;
    return toInputs(beneficiary.user?.id, amount, description);
  }
  return 'singlePaymentRequestId' in params && 'amount' in params
    ? toInputs(params.singlePaymentRequestId, params.amount, params.message)
    : undefined;
}

/** The number of the last payment that was started on this device. */
export const startCountSelector = ({ localSettings }: RootState) =>
  localSettings.startedPayments?.[0]?.startNumber ?? 0;

/** To be called before money can move, because a payable may not name its payment until then. */
export const rememberPaymentThunk =
  (params: PaymentParams, payableId: string, paymentId: string): AppThunk<void> =>
  (dispatch, getState) => {
    const state = getState();
    const inputs = inputsOf(state, params);
    const startNumber = startCountSelector(state) + 1;
    const formId = 'formId' in params ? params.formId : undefined;
    dispatch(addStartedPayments([{ payableId, paymentId, inputs, formId, startNumber }]));
  };

/**
 * The same payment, if it is under way, or has arrived without the user knowing: another browser tab may
 * have made it since this form opened, or they have come back from the bank without its link. Paying it
 * once more would be a mistake, not a wish.
 */
export const findRunningPaymentThunk =
  (params: PaymentParams): AppThunk<Promise<{ id: string; payment: Payment } | undefined>> =>
  async (dispatch, getState) => {
    const wanted = inputsOf(getState(), params);
    if (!wanted || !('formId' in params)) return undefined;
    const { startedPayments = [] } = getState().localSettings;
    for (const { payableId: id, paymentId, inputs, formId, startNumber = 0 } of startedPayments) {
      if (inputs !== wanted) continue;
      const payable = getPayableItemByIdSelector(getState(), id);
      const shownState = payable && getPayableItem(payable).state;
      const isFromElsewhere = formId !== params.formId && startNumber > params.startsBefore;
      // The store drops old payables, so one that it lacks counts as seen.
      const isSeen = !isFromElsewhere && shownState !== PayableState.Unpaid;
      if (isSeen && shownState === PayableState.Paid) continue;
      const found = await dispatch(getPaymentThunk(paymentId)).catch((error) => {
        if (!isRefusal(error)) throw error;
      });
      if (!found || !hasMovedMoney(found.payment)) continue;
      const { payment } = found;
      if (payment.state === PaymentState.Processing || !isSeen) return { id, payment };
    }
    return undefined;
  };
