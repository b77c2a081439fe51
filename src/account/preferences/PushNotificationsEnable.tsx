import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import { ios } from '@/api/configuration';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { systemSettings } from '@/platform/links/systemSettings';
import { Button, ButtonVariant } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { Logo } from '@/ui/Logo';
import { Page, PageVariant } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

/** Explains how to allow notifications or, without lists, why there is nothing to set yet. */
export function PushNotificationsEnable({ hasLists = true }: { hasLists?: boolean }) {
  const { t } = useTranslation();
  return (
    <Page variant={PageVariant.Secondary} useScrollView>
      <Image
        aria-hidden
        source={require('@/assets/img/notifications.svg')}
        style={styles.picture}
      />
      <View style={styles.content}>
        <Text weight="bold" size={28} role="heading" aria-level={2}>
          {t('signed_in.notifications_enable.title')}
        </Text>
        {hasLists && ios && <IosSteps />}
        {hasLists ? (
          <Button
            variant={ButtonVariant.Secondary}
            onPress={() => systemSettings.notifications.open().catch(reportUnexpected)}
            style={styles.button}
          >
            {t(`signed_in.notifications_enable.${ios ? 'ios_button' : 'default_button'}`)}
          </Button>
        ) : (
          <Text lineHeight={22}>{t('signed_in.notifications_enable.no_lists')}</Text>
        )}
      </View>
    </Page>
  );
}

function IosSteps() {
  const { t } = useTranslation();
  const color = useTheme().colors.label.primary.foreground;
  const steps = [
    { name: 'open_ios_settings', icon: <Icon name="settings" color={color} /> },
    { name: 'open_notifications', icon: <Icon name="bell" color={color} /> },
    { name: 'select_zelvanto', icon: <Logo size={24} /> },
    { name: 'select_banners', icon: null },
  ] as const;
  return (
    <>
      <Text lineHeight={22}>{t('signed_in.notifications_enable.description')}</Text>
      {steps.map(({ name, icon }, index) => (
        <View key={name} style={styles.step}>
          <Text weight="bold" style={styles.number}>{`${index + 1}.`}</Text>
          {icon}
          <Text style={styles.stepText}>{t(`signed_in.notifications_enable.${name}`)}</Text>
        </View>
      ))}
    </>
  );
}

const styles = StyleSheet.create({
  picture: { height: 220 },
  content: { flexGrow: 1, gap: 16, paddingTop: 24, paddingHorizontal: 16 },
  step: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  number: { minWidth: 16 },
  stepText: { flex: 1 },
  button: { marginTop: 'auto' },
});
