import type { AppNavigation, PaymentParams } from '@/shell/routing/screenParams';
import { markStale } from '@/state/slices/localSync';
import { addOrUpdatePaymentItem } from '@/state/slices/paymentItems';
import {
  syncKeyForSinglePayable,
  syncKeyForSinglePayables,
  syncKeyForSinglePaymentRequest,
} from '@/state/sync/syncKeys';
import type { AppThunk } from '@/state/types';
import type { CapturedPayment } from './checkout';

/** The order status with which a bank's page reports a payment that is being processed. */
const PENDING = 50;

const MERGE = { merge: true };

/** Closes the payment stack onto the payable's own screen, which follows the payment. */
export const showPaidPayableThunk =
  (root: AppNavigation, params: PaymentParams, { id, payment }: CapturedPayment): AppThunk<void> =>
  (dispatch) => {
    // Before the screen's first request has its response, it would offer to pay again.
    dispatch(addOrUpdatePaymentItem({ payment }));
    // The screen may still have the order status of an earlier attempt at a bank.
    const following = { paymentId: payment.id, orderStatusId: undefined };

    if ('paymentRequestId' in params) {
      root.popTo('PaymentRequestDetail', { paymentRequestId: id, ...following }, MERGE);
    } else if ('payerMemberId' in params) {
      root.replace('Transaction', {
        listId: params.listId,
        screen: 'ListPaymentTransaction',
        params: { listPaymentId: id, updateOnLoad: false, ...following },
      });
    } else if ('commitmentId' in params) {
      const { listId, settleId } = params;
      root.popTo('CommitmentDetail', { listId, settleId, commitmentId: id, ...following }, MERGE);
    } else if ('directPayableId' in params) {
      const params = { directPayableId: id, ...following };
      root.popTo('DirectPay', { screen: 'Detail', params }, MERGE);
    } else {
      const { singlePaymentRequestId } = params;
      dispatch(
        markStale(
          syncKeyForSinglePayable(id),
          syncKeyForSinglePayables(singlePaymentRequestId),
          syncKeyForSinglePaymentRequest(singlePaymentRequestId),
        ),
      );
      const detail = { singlePaymentRequestId, singlePayableId: id };
      const claim = { paymentId: payment.id, orderStatusId: PENDING };
      root.popTo(
        'SinglePaymentRequest',
        { screen: 'SinglePayableDetail', params: { ...detail, ...claim } },
        MERGE,
      );
    }
  };
