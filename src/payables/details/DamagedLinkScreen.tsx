import { StyleSheet } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { Button, ButtonVariant } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { Page, PageVariant } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

/** Where a pay link or a payment page's return link leads when it can't be read. */
export function DamagedLinkScreen({ navigation }: ScreenProps<'DamagedLink'>) {
  const { t } = useTranslation();
  const { primary } = useTheme().colors.label;
  return (
    <Page variant={PageVariant.Secondary} contentContainerStyle={styles.content}>
      <Icon name="alert" size={60} color={primary.foreground} strokeWidth={1.5} />
      <Text weight="bold" size={22} centered>
        {t('errors.email_confirmation_token_invalid')}
      </Text>
      <Button variant={ButtonVariant.Secondary} onPress={() => navigation.goBack()}>
        {t('general.ok')}
      </Button>
    </Page>
  );
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', justifyContent: 'center', gap: 20, paddingHorizontal: 24 },
});
