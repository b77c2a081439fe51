import { StyleSheet } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import type { InnerScreenProps, SignedOutParams } from '@/shell/routing/screenParams';
import { Button, ButtonVariant } from '@/ui/Button';
import { Page, PageVariant } from '@/ui/Page';
import { AppOnboarding } from './AppOnboarding';
import { OpenedLinkNote } from './OpenedLinkNote';

/** The welcome screen, shown when nobody has signed in on this device yet. */
export function HomeScreen({ navigation }: InnerScreenProps<SignedOutParams, 'Home'>) {
  const { t } = useTranslation();
  return (
    <Page variant={PageVariant.Secondary} useScrollView bounces contentContainerStyle={styles.page}>
      <AppOnboarding />
      <OpenedLinkNote weight="bold" centered />
      <Button variant={ButtonVariant.Secondary} onPress={() => navigation.navigate('Register')}>
        {t('signed_out.home.create_account')}
      </Button>
      <Button variant={ButtonVariant.Tertiary} onPress={() => navigation.navigate('Login')}>
        {t('signed_out.home.login')}
      </Button>
    </Page>
  );
}

const styles = StyleSheet.create({ page: { gap: 12, paddingHorizontal: 16 } });
