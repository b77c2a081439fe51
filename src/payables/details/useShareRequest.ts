import { useState } from 'react';
import type { PaymentRequest } from '@/api/records/payables';
import { useTranslation } from '@/localisation/useTranslation';
import { useFormat } from '@/money/format/useFormat';
import { resetToPaymentMethods } from '@/payments/resetToPaymentMethods';
import { usePaymentDialog } from '@/payments/usePaymentDialog';
import { shareOnWhatsApp } from '@/platform/links/whatsApp';
import { analytics } from '@/platform/services/analytics';
import { untilInFront } from '@/shell/routing/onceInFront';
import { TabRoute } from '@/shell/routing/routes';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useIsInFront } from '@/shell/routing/useIsInFront';
import { useFailureToast } from '@/shell/toasts/useFailureToast';
import { useShare } from '@/shell/toasts/useShare';
import { useAppDispatch } from '@/state/hooks';
import type { AppThunk } from '@/state/types';
import { useActionSheet } from '@/ui/dialogs/useActionSheet';
import { useAlert } from '@/ui/dialogs/useAlert';
import { commitmentFields, paymentRequestFields } from '../events';
import { createPaymentRequestThunk, getPaymentRequestThunk } from '../thunks';
import type { RequestablePayable } from './buttons';

type Text = { title: string; message: string };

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
  const navigation = useAppNavigation();
  const isInFront = useIsInFront();
  const { showAlert } = useAlert();
  const share = useShare();
  const showError = useFailureToast();
  const { actionSheet, showActionSheet } = useActionSheet();
  const { checkPaymentMethodsForCurrentUser } = usePaymentDialog();
  const [isPreparing, setIsPreparing] = useState(false);

  function preparing<Result>(step: Promise<Result>) {
    setIsPreparing(true);
    return step.finally(() => setIsPreparing(false));
  }

  /** Both resolve to the fields of the analytics event, or to undefined if nothing opened. */
  const viaWhatsApp = ({ message }: Text) =>
    shareOnWhatsApp(message).then(
      () => ({ share_method: 'dedicated_whatsapp' }),
      () => void showAlert('dialog.no_whatsapp'),
    );

  async function viaSheet(text: Text) {
    const outcome = await share(text);
    const share_dismissed = outcome === 'dismissed';
    const fields = {
      share_message: text.message,
      share_success: !share_dismissed,
      share_dismissed,
    };
    return outcome && fields;
  }

  async function send(via: (text: Text) => Promise<object | undefined>) {
    const request = await preparing(
      dispatch(createOrFetchPaymentRequest(container)).catch(showError),
    );
    if (!request) return;
    onRequest();
    await untilInFront(navigation);
    if (!request.url) return showError(new Error('The payment request has no link.'));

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
    const canReceive = await preparing(
      checkPaymentMethodsForCurrentUser(() => resetToPaymentMethods(TabRoute.Payment)),
    );
    if (!canReceive || !isInFront()) return;
    showActionSheet({
      label: t('signed_in.payment_request.share_request'),
      options: [
        { text: t('signed_in.settlements.send_whatsapp'), onPress: () => send(viaWhatsApp) },
        { text: t('signed_in.settlements.send_payment_req'), onPress: () => send(viaSheet) },
      ],
    });
  }

  return { shareSheet: actionSheet, shareRequest, isPreparing };
}
