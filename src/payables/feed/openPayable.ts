/*
 * Picks the detail screen by the property that the container has and navigates there with ids
 * only, so the record itself is not handed over.
 */
import type { PayableItemContainer } from '@/api/records/payables';
import type { AppNavigation } from '@/shell/routing/screenParams';

/** Opens the screen of a payable of any kind. */
export function openPayable(navigation: AppNavigation, container: PayableItemContainer) {
  if ('payment_request' in container) {
    navigation.navigate('PaymentRequestDetail', { paymentRequestId: container.payment_request.id });
  } else if ('commitment' in container) {
    const { id: commitmentId, settle } = container.commitment;
    // A commitment without settlement details still opens, with both ids passed as empty strings
    // rather than undefined.
    const { id: settleId = '', list_id: listId = '' } = settle?.settle ?? {};
    navigation.navigate('CommitmentDetail', { listId, settleId, commitmentId });
  } else if ('list_payment' in container) {
    const { id: listPaymentId, list_id: listId } = container.list_payment;
    const params = { listPaymentId };
    navigation.navigate('Transaction', { listId, screen: 'ListPaymentTransaction', params });
  } else if ('direct_payable' in container) {
    const params = { directPayableId: container.direct_payable.id };
    navigation.navigate('DirectPay', { screen: 'Detail', params });
  } else {
    // A share and a request lead to the same screen. A share adds its own id to that of its
    // request, while a request passes just its own.
    const params =
      'single_payable' in container
        ? {
            singlePaymentRequestId: container.single_payable.single_payment_request_id,
            singlePayableId: container.single_payable.id,
          }
        : { singlePaymentRequestId: container.single_payment_request.id };
    navigation.navigate('SinglePaymentRequest', { screen: 'SinglePaymentRequestDetail', params });
  }
}
