import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { tId } from '@/api/configuration';
import { useTranslation } from '@/localisation/useTranslation';
import { usePaymentDialog } from '@/payments/usePaymentDialog';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useIsInFront } from '@/shell/routing/useIsInFront';
import { useLock } from '@/state/useLock';
import { AddFab } from '@/ui/controls/AddFab';
import { ActionBottomSheet } from '@/ui/dialogs/ActionBottomSheet';
import type { GenericBottomSheetHandle } from '@/ui/dialogs/GenericBottomSheet';
import { Icon, type IconName } from '@/ui/Icon';
import { IconPlate } from '@/ui/rows/IconPlate';
import { PressableRow } from '@/ui/rows/PressableRow';
import { Spinner } from '@/ui/Spinner';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

/** The floating button of the payments tab, and its sheet. */
export function PaymentListHeader() {
  const { t } = useTranslation();
  const navigation = useAppNavigation();
  const sheet = useRef<GenericBottomSheetHandle>(null);
  const title = t('signed_in.awaiting.sheet.title');

  function pay(params?: { screen: 'QRCode' }) {
    sheet.current?.close();
    navigation.navigate('DirectPay', params);
  }

  return (
    <>
      <AddFab
        aria-label={title}
        testID={tId('payment-list-add-button')}
        onPress={() => sheet.current?.present()}
        bottom={16}
      />
      <ActionBottomSheet ref={sheet} label={title} hasGesturesEnabled>
        <Text size={20} role="heading" style={styles.title}>
          {title}
        </Text>
        <RequestOption onClose={() => sheet.current?.close()} />
        <Option name="new_payment" icon="arrowRight" color="primary" onPress={() => pay()} />
        <Option
          name="qr_pay"
          icon="qrCode"
          color="quaternary"
          onPress={() => pay({ screen: 'QRCode' })}
        />
      </ActionBottomSheet>
    </>
  );
}

/** Its check belongs to the sheet, so closing that calls the request off. */
function RequestOption({ onClose }: { onClose: () => void }) {
  const navigation = useAppNavigation();
  const { isLoading, checkPaymentMethodsForCurrentUser } = usePaymentDialog();
  const isInFront = useIsInFront();

  const request = useLock(async () => {
    const canReceive = await checkPaymentMethodsForCurrentUser(() =>
      navigation.navigate('PaymentMethods'),
    );
    if (!isInFront()) return;
    onClose();
    if (canReceive) navigation.navigate('SinglePaymentRequest');
  });

  return (
    <Option
      name="create_payment_request"
      icon="arrowLeft"
      color="secondary"
      isBusy={isLoading}
      onPress={request}
    />
  );
}

type OptionProps = {
  name: 'create_payment_request' | 'new_payment' | 'qr_pay';
  icon: IconName;
  color: 'primary' | 'secondary' | 'quaternary';
  isBusy?: boolean;
  onPress: () => void;
};

function Option({ name, icon, color, isBusy, onPress }: OptionProps) {
  const { t } = useTranslation();
  const { button, border } = useTheme().colors;
  return (
    <PressableRow
      aria-busy={isBusy}
      disabled={isBusy}
      onPress={onPress}
      style={[styles.option, { borderColor: border.primary }]}
    >
      <IconPlate color={button[color].normal.background}>
        <Icon name={icon} size={16} color={button.secondary.normal.foreground} />
      </IconPlate>
      <View style={styles.texts}>
        <Text>{t(`signed_in.awaiting.sheet.${name}`)}</Text>
        <Text size={12} color="secondary">
          {t(`signed_in.awaiting.sheet.${name}_subtitle`)}
        </Text>
      </View>
      {isBusy && <Spinner />}
    </PressableRow>
  );
}

const styles = StyleSheet.create({
  title: { alignSelf: 'stretch', paddingHorizontal: 16, paddingTop: 4, paddingBottom: 16 },
  option: { alignSelf: 'stretch', paddingVertical: 14, borderTopWidth: StyleSheet.hairlineWidth },
  texts: { flex: 1, gap: 2 },
});
