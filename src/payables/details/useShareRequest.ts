import type { PaymentRequest } from '@/api/records/payables';
import { useTranslation } from '@/localisation/useTranslation';
import { useFormat } from '@/money/format/useFormat';
import { resetToPaymentMethods } from '@/payments/resetToPaymentMethods';
import { usePaymentDialog } from '@/payments/usePaymentDialog';
import { shareText } from '@/platform/links/share';
import { shareOnWhatsApp } from '@/platform/links/whatsApp';
import { analytics } from '@/platform/services/analytics';
import { TabRoute } from '@/shell/routing/routes';
import { useFailureToast } from '@/shell/toasts/useFailureToast';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { useAppDispatch } from '@/state/hooks';
import type { AppThunk } from '@/state/types';
import { useActionSheet } from '@/ui/dialogs/useActionSheet';
import { useAlert } from '@/ui/dialogs/useAlert';
import { commitmentFields, paymentRequestFields } from '../events';
import { createPaymentRequestThunk, getPaymentRequestThunk } from '../thunks';
import type { RequestablePayable } from './buttons';

const createOrFetchPaymentRequest =
  (container: RequestablePayable): AppThunk<Promise<PaymentRequest>> =>
  async (dispatch) => {
    const fetch = async (id: string) =>
      (await dispatch(getPaymentRequestThunk(id))).payment_request;
    if ('payment_request' in container) return fetch(container.payment_request.id);

    const { commitment } = container;
    const earlier = commitment.effective_payment_request.payment_request;
    if (earlier) return fetch(earlier.id);

    const { payment_request } = await dispatch(createPaymentRequestThunk(commitment.id));
    analytics.logEvent('payment_request_create', {
      ...commitmentFields(commitment),
      ...paymentRequestFields(payment_request),
    });
    return payment_request;
  };

/** Sends a request's link; a commitment gets its request first. Render `shareSheet`. */
export function useShareRequest(container: RequestablePayable, onRequest: () => void) {
  const { t } = useTranslation();
  const { formatAmount } = useFormat();
  const dispatch = useAppDispatch();
  const { showAlert } = useAlert();
  const { showSuccess } = useNotificationToast();
  const showError = useFailureToast();
  const { actionSheet, showActionSheet } = useActionSheet();
  const { checkPaymentMethodsForCurrentUser } = usePaymentDialog();

  type Text = { title: string; message: string };

  /** Both resolve to the fields of the analytics event, or to undefined if nothing opened. */
  const viaWhatsApp = ({ message }: Text) =>
    shareOnWhatsApp(message).then(
      () => ({ share_method: 'dedicated_whatsapp' }),
      () => void showAlert('dialog.no_whatsapp'),
    );

  const viaSheet = (text: Text) =>
    shareText(text).then((outcome) => {
      if (outcome === 'copied') showSuccess(t('signed_in.share.link.copied'));
      const share_dismissed = outcome === 'dismissed';
      return { share_message: text.message, share_success: !share_dismissed, share_dismissed };
    }, showError);

  async function send(via: (text: Text) => Promise<object | undefined>) {
    const request = await dispatch(createOrFetchPaymentRequest(container)).catch(showError);
    if (!request) return;
    onRequest();

    const amount = formatAmount(request.amount);
    const { payer_name: payer, list_name: listName, url: link } = request;
    const fields = await via({
      title: t('share.payment_request_title', { amount }),
      message: t('share.payment_request', { payer, amount, listName, link }),
    });
    if (!fields) return;
    analytics.logEvent('payment_request_share', { ...paymentRequestFields(request), ...fields });
  }

  async function shareRequest() {
    if (!(await checkPaymentMethodsForCurrentUser(() => resetToPaymentMethods(TabRoute.Payment))))
      return;
    showActionSheet({
      options: [
        { text: t('signed_in.settlements.send_whatsapp'), onPress: () => send(viaWhatsApp) },
        { text: t('signed_in.settlements.send_payment_req'), onPress: () => send(viaSheet) },
      ],
    });
  }

  return { shareSheet: actionSheet, shareRequest };
}
