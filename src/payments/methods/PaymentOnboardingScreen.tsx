import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { Button, ButtonVariant } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { Page, PageVariant } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

/** Invites a user without a bank account to add one. */
export function PaymentOnboardingScreen({ navigation }: ScreenProps<'PaymentOnboarding'>) {
  const { t } = useTranslation();
  const { success } = useTheme().colors.label;
  return (
    <Page variant={PageVariant.Secondary} useScrollView contentContainerStyle={styles.page}>
      <Image
        aria-hidden
        source={require('@/assets/img/send-payment.svg')}
        contentFit="contain"
        style={styles.picture}
      />
      <Text weight="bold" size={24} role="heading">
        {t('signed_in.payment_onboarding.title')}
      </Text>
      {t('signed_in.payment_onboarding.subtitles').map((step) => (
        <View key={step} style={styles.step}>
          <Icon name="checkCircle" color={success.foreground} />
          <Text style={styles.stepText}>{step}</Text>
        </View>
      ))}
      <Button
        variant={ButtonVariant.Secondary}
        onPress={() => navigation.replace('FinancialAccounts')}
        style={styles.button}
      >
        {t('signed_in.payment_onboarding.add_bank_account')}
      </Button>
    </Page>
  );
}

const styles = StyleSheet.create({
  page: { gap: 16, paddingHorizontal: 20 },
  picture: { flex: 1, minHeight: 160 },
  step: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  stepText: { flex: 1 },
  button: { marginTop: 24 },
});
