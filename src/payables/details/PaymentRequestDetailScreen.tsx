import type { CallOptions } from '@/api/client';
import { useTranslation } from '@/localisation/useTranslation';
import { resetToPayPal } from '@/payments/resetToPaymentMethods';
import { analytics } from '@/platform/services/analytics';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useFailureToast } from '@/shell/toasts/useFailureToast';
import { useSuccessToast } from '@/shell/toasts/useSuccessToast';
import { useAppDispatch } from '@/state/hooks';
import { markListChanged } from '@/state/sync/listViews';
import { syncKeyForPayable } from '@/state/sync/syncKeys';
import { paymentInitiateFields, paymentRequestFields } from '../events';
import { PayablePage } from '../parts/PayablePage';
import { selectPaymentRequestItemById } from '../selectors';
import {
  cancelPaymentRequestThunk,
  declinePaymentRequestThunk,
  getPaymentRequestThunk,
} from '../thunks';
import { useEffectivePayment } from '../useEffectivePayment';
import { useFreshPayable } from '../useFreshPayable';
import { PayableDetail } from './PayableDetail';

const ENDINGS = { decline: declinePaymentRequestThunk, cancel: cancelPaymentRequestThunk };

/** A request for a commitment or a money transfer. Its link also works when signed out. */
export function PaymentRequestDetailScreen({
  navigation,
  route,
}: ScreenProps<'PaymentRequestDetail'>) {
  const { paymentRequestId } = route.params;
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const showSuccess = useSuccessToast();
  const showError = useFailureToast();

  const fetch = (options?: CallOptions) =>
    dispatch(getPaymentRequestThunk(paymentRequestId, options));
  const { payable, ...page } = useFreshPayable({
    id: paymentRequestId,
    syncKeys: [syncKeyForPayable(paymentRequestId)],
    select: (state) => selectPaymentRequestItemById(state, paymentRequestId),
    fetch,
  });
  const effectivePayment = useEffectivePayment(payable?.payment_request, route.params, fetch);

  async function end(ending: keyof typeof ENDINGS) {
    const ended = await dispatch(ENDINGS[ending](paymentRequestId))
      // The response may be empty.
      .then((answer) => answer ?? fetch())
      .catch(showError);
    if (!ended) return;

    const request = ended.payment_request;
    // The money transfer that was asked for ends with its request.
    dispatch(markListChanged(request.list_id));
    if (ending === 'cancel') showSuccess(t('signed_in.payment_request.request_cancelled'));
    analytics.logEvent(`payment_request_${ending}`, paymentRequestFields(request));
    if (navigation.isFocused()) navigation.goBack();
  }

  return (
    <PayablePage {...page}>
      {payable && (
        <PayableDetail
          payableItem={payable}
          effectivePayment={effectivePayment}
          refetch={fetch}
          onPay={(screen) => {
            const fields = paymentInitiateFields(payable.payment_request, screen.toLowerCase());
            analytics.logEvent('payment_initiate', fields);
            navigation.navigate('Payment', { screen, params: { paymentRequestId } });
          }}
          onConnectPayPal={resetToPayPal}
          onDecline={() => end('decline')}
          onCancel={() => end('cancel')}
        />
      )}
    </PayablePage>
  );
}
