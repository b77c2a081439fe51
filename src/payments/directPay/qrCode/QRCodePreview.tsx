import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { baseUrl } from '@/api/configuration';
import { useTranslation } from '@/localisation/useTranslation';
import { Avatar } from '@/members/parts/Avatar';
import { useAppSelector } from '@/state/hooks';
import { BottomBar } from '@/ui/BottomBar';
import { Button, ButtonVariant } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { PAGE_COLUMN } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { QR_CODE_SIZE, QRCode } from './QRCode';

const AVATAR_SIZE = 60;

type QRCodePreviewProps = {
  /** The user has an account to receive money on. Without one there is no code. */
  enabled: boolean;
  onAddPaymentMethod: () => void;
};

/** The code that others scan to pay the user. */
export function QRCodePreview({ enabled, onAddPaymentMethod }: QRCodePreviewProps) {
  const { t } = useTranslation();
  const { container, label } = useTheme().colors;
  const { id, avatar, first_name, last_name } = useAppSelector(({ user }) => user);
  const [createdAt] = useState(() => Math.floor(Date.now() / 1000));

  return (
    <>
      {/* Scrolls only on a small screen or with large text. */}
      <ScrollView bounces={false} contentContainerStyle={styles.content}>
        <View style={[styles.card, { backgroundColor: container.row.background }]}>
          <Avatar avatar={avatar} userId={id} size={AVATAR_SIZE} style={styles.avatar} />
          <Text weight="bold" size={18} numberOfLines={1} style={styles.name}>
            {`${first_name} ${last_name}`}
          </Text>
          {enabled ? (
            <QRCode value={`${baseUrl}/qr/pay/user/${id}?created_at=${createdAt}`} />
          ) : (
            <View style={styles.placeholder}>
              <Icon name="qrCode" size={24} color={label.secondary.foreground} />
              <Text color="secondary" centered>
                {t('signed_in.qrcode.disabled')}
              </Text>
            </View>
          )}
        </View>
        {enabled ? (
          <Text color="secondary" lineHeight={22} centered style={styles.note}>
            {t('signed_in.qrcode.pay.note')}
          </Text>
        ) : (
          <QRCodeOnboarding />
        )}
      </ScrollView>
      {!enabled && (
        <BottomBar>
          <Button variant={ButtonVariant.Secondary} onPress={onAddPaymentMethod}>
            {t('signed_in.qrcode.onboarding.add_payment_method')}
          </Button>
        </BottomBar>
      )}
    </>
  );
}

function QRCodeOnboarding() {
  const { t } = useTranslation();
  const { success } = useTheme().colors.label;
  return (
    <View style={styles.onboarding}>
      <Text weight="bold" size={22} role="heading">
        {t('signed_in.qrcode.onboarding.title')}
      </Text>
      {t('signed_in.qrcode.onboarding.subtitles').map((step) => (
        <View key={step} style={styles.step}>
          <Icon name="check" size={22} color={success.foreground} />
          <Text lineHeight={22} style={styles.stepText}>
            {step}
          </Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  content: { ...PAGE_COLUMN, alignItems: 'center', gap: 24, paddingTop: 64, paddingBottom: 32 },
  card: { alignItems: 'center', gap: 12, padding: 16, paddingTop: 0, borderRadius: 20 },
  avatar: { marginTop: -AVATAR_SIZE / 2 },
  name: { maxWidth: QR_CODE_SIZE },
  placeholder: { width: QR_CODE_SIZE, alignItems: 'center', gap: 12, paddingVertical: 32 },
  note: { maxWidth: QR_CODE_SIZE },
  onboarding: { alignSelf: 'stretch', gap: 12, paddingHorizontal: 24 },
  step: { flexDirection: 'row', gap: 12 },
  stepText: { flex: 1 },
});
