import { useLayoutEffect } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/localisation/useTranslation';
import { useFormat } from '@/money/format/useFormat';
import { createHeaderRightIcon } from '@/shell/headers/headerButtons';
import { useFailureToast } from '@/shell/toasts/useFailureToast';
import { useAppDispatch } from '@/state/hooks';
import { useStableCallback } from '@/state/useStableCallback';
import { BottomBar } from '@/ui/BottomBar';
import { Button, ButtonVariant } from '@/ui/Button';
import { useActionSheet } from '@/ui/dialogs/useActionSheet';
import { useAlert } from '@/ui/dialogs/useAlert';
import type { SingleScreenProps } from '../screenProps';
import { cancelSinglePaymentRequestThunk } from '../thunks';
import { useShareSingleRequest } from '../useShareSingleRequest';
import type { RequestOverview } from './requestOverview';

type RequestActionsProps = Pick<SingleScreenProps<'SinglePaymentRequestDetail'>, 'navigation'> & {
  overview: RequestOverview;
};

/** The button at the bottom of a request's overview, and the menu in its header. */
export function RequestActions({ overview, navigation }: RequestActionsProps) {
  const { request, canShare, canCancel, toPay, toDecline } = overview;
  const { singlePaymentRequestId } = request;
  const { t } = useTranslation();
  const { formatAmount } = useFormat();
  const { bottom } = useSafeAreaInsets();
  const dispatch = useAppDispatch();
  const { showAlert } = useAlert();
  const showError = useFailureToast();
  const { actionSheet, showActionSheet } = useActionSheet();
  const shareRequest = useShareSingleRequest();

  const share = () => shareRequest(request);
  const cancel = () =>
    dispatch(cancelSinglePaymentRequestThunk(singlePaymentRequestId)).catch(showError);

  function pay() {
    const singlePayableId = toPay?.singlePayableId;
    if (singlePayableId) {
      navigation.navigate('SinglePayableDetail', { singlePaymentRequestId, singlePayableId });
    } else navigation.navigate('CreateSinglePayable', { singlePaymentRequestId });
  }

  function payText({ amount, isRepeated }: NonNullable<typeof toPay>) {
    if (isRepeated) return t('signed_in.payment_request.pay_again');
    if (!amount) return t('signed_in.single_payment_request.pay');
    return t('signed_in.single_payment_request.pay_amount', { amount: formatAmount(amount) });
  }

  const openMenu = useStableCallback(() =>
    showActionSheet({
      label: t('general.more'),
      options: toDecline
        ? [
            {
              text: t('signed_in.single_payment_request.decline_request'),
              isDestructive: true,
              onPress: () =>
                navigation.navigate('DeclineSinglePayable', {
                  singlePaymentRequestId,
                  singlePayableId: toDecline,
                }),
            },
          ]
        : [
            { text: t('signed_in.single_payment_request.share_request'), onPress: share },
            {
              text: t('signed_in.single_payment_request.cancel_request'),
              isDestructive: true,
              onPress: () => showAlert('dialog.cancel_payment_request', cancel, undefined, true),
            },
          ],
    }),
  );

  const hasMenu = canCancel || toDecline !== undefined;
  useLayoutEffect(() => {
    if (!hasMenu) return;
    const button = { 'aria-label': t('general.more'), onPress: openMenu };
    navigation.setOptions({ headerRight: createHeaderRightIcon('more', button) });
    return () => navigation.setOptions({ headerRight: undefined });
  }, [navigation, hasMenu, openMenu, t]);

  return (
    <>
      {canShare && (
        <BottomBar>
          <Button variant={ButtonVariant.Secondary} onPress={share}>
            {t('signed_in.single_payment_request.share_request')}
          </Button>
        </BottomBar>
      )}
      {toPay && (
        <BottomBar>
          <Button variant={ButtonVariant.Primary} onPress={pay}>
            {payText(toPay)}
          </Button>
        </BottomBar>
      )}
      {!canShare && !toPay && <View style={{ height: bottom }} />}
      {actionSheet}
    </>
  );
}
