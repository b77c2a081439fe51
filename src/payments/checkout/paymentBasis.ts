import type { Amount } from '@/api/records/amount';
import type { Party } from '@/api/records/parties';
import { getDirectPayableThunk, getPaymentRequestThunk } from '@/payables/thunks';
import { getSettleItemThunk } from '@/settlement/thunks';
import type { PaymentParams } from '@/shell/routing/screenParams';
import { getSinglePayableThunk } from '@/single-requests/thunks';
import { getListMemberThunk, getSinglePaymentRequestThunk } from '@/state/sync/recordThunks';
import type { AppThunk } from '@/state/types';
import type { Payee } from '../usePaymentDialog';

const payeeOf = (
  { beneficiary, beneficiary_name }: { beneficiary?: Party | null; beneficiary_name: string },
  amount: Amount,
): Payee => ({ userId: beneficiary?.user?.id ?? '', name: beneficiary_name, amount });

/** Fetches who is to be paid and how much. The amount is in the currency that was entered. */
export const getPaymentBasisThunk =
  (params: PaymentParams): AppThunk<Promise<Payee>> =>
  async (dispatch) => {
    if ('paymentRequestId' in params) {
      const { payment_request } = await dispatch(getPaymentRequestThunk(params.paymentRequestId));
      return payeeOf(payment_request, payment_request.source_amount);
    }
    if ('payerMemberId' in params) {
      const { listId, beneficiaryMemberId, sourceFractional, sourceCurrency } = params;
      const { member } = await dispatch(getListMemberThunk(listId, beneficiaryMemberId));
      const amount = { fractional: sourceFractional, currency: sourceCurrency };
      return { userId: member.user_id ?? '', name: member.nickname, amount };
    }
    if ('commitmentId' in params) {
      const { settleId, commitmentId } = params;
      const { settle } = await dispatch(getSettleItemThunk(settleId));
      const found = settle.commitments.find(({ commitment }) => commitment.id === commitmentId);
      if (!found)
        throw new Error(`Unable to find commitment ${commitmentId} in settle ${settleId}.`);
      const { beneficiary, amount } = found.commitment;
      return payeeOf(
        { beneficiary, beneficiary_name: beneficiary.member_instance.nickname },
        amount,
      );
    }
    if ('directPayableId' in params) {
      const { direct_payable } = await dispatch(getDirectPayableThunk(params.directPayableId));
      return payeeOf(direct_payable, direct_payable.amount);
    }
    const [{ single_payment_request }, amount] = await Promise.all([
      dispatch(getSinglePaymentRequestThunk(params.singlePaymentRequestId)),
      'amount' in params
        ? params.amount
        : dispatch(getSinglePayableThunk(params.singlePayableId)).then(
            ({ single_payable }) => single_payable.amount,
          ),
    ]);
    return payeeOf(single_payment_request, amount);
  };
