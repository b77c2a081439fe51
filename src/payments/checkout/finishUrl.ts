import { path } from '@/api/paths';
import type { PaymentParams } from '@/shell/routing/screenParams';
import { encode } from '../urlPayload';

/** The deep link of the payable's own screen. */
function payablePath(params: PaymentParams, id: string) {
  if ('paymentRequestId' in params) return path`/payment_requests/${id}`;
  if ('payerMemberId' in params) return path`/lists/${params.listId}/payments/${id}`;
  if ('commitmentId' in params) {
    return path`/lists/${params.listId}/settlements/${params.settleId}/commitments/${id}`;
  }
  if ('directPayableId' in params) return path`/direct_payables/${id}`;
  return path`/single_payment_requests/${params.singlePaymentRequestId}/single_payables/${id}`;
}

/** The web site's status page, which leads on to the finish URL in the app. */
const paymentStatusUrl = (baseUrl: string, finishUrl: string) =>
  `${baseUrl}/payments/status?intentData=${encode(JSON.stringify({ finishUrl }))}`;

/** Where the provider's page sends the payer afterwards. */
export function finishUrlOf(
  params: PaymentParams,
  { id, paymentId }: { id: string; paymentId: string },
  { baseUrl, viaStatusPage }: { baseUrl: string; viaStatusPage: boolean },
) {
  const url = `${baseUrl}${payablePath(params, id)}?paymentId=${paymentId}`;
  const isWrapped = viaStatusPage && !('singlePaymentRequestId' in params);
  return isWrapped ? paymentStatusUrl(baseUrl, url) : url;
}
