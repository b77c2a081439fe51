import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { updateAppSettings } from '@/state/slices/appSettings';
import { BottomBar } from '@/ui/BottomBar';
import { Button, ButtonFace, ButtonSize, ButtonVariant } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { Loader } from '@/ui/Loader';
import { PAGE_COLUMN, Page, PageVariant } from '@/ui/Page';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { InsetGroupedListSectionTitle } from '@/ui/rows/InsetGroupedList';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { activeBankAccountSelector } from '../selectors';
import { BANK_ACCOUNT_CARD, BankAccountDetails } from './BankAccountDetails';

const bankAccountChecked = () => updateAppSettings({ bankReminder: Date.now() });

/** Asks whether the preferred bank account is still right. Closing it is no answer. */
export function BankReminderScreen({ navigation }: ScreenProps<'BankReminder'>) {
  const { t } = useTranslation();
  const { border, label } = useTheme().colors;
  const dispatch = useAppDispatch();
  const account = useAppSelector(activeBankAccountSelector)?.financial_account;

  function confirm() {
    dispatch(bankAccountChecked());
    navigation.goBack();
  }

  function change() {
    dispatch(bankAccountChecked());
    navigation.replace('FinancialAccounts');
  }

  if (!account) return <Loader />;
  return (
    <Page variant={PageVariant.Secondary} useBottomPadding={false}>
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.question}>
          <Icon name="clipboard" size={64} strokeWidth={1.25} color={label.primary.foreground} />
          <Text weight="bold" size={22} role="heading" centered>
            {t('signed_in.bank_reminder.check_your_bank_account')}
          </Text>
          <Text lineHeight={22} centered>
            {t('signed_in.bank_reminder.description')}
          </Text>
        </View>
        <View style={styles.account}>
          <InsetGroupedListSectionTitle>
            {t('signed_in.financial_accounts.preferred_bank_account')}
          </InsetGroupedListSectionTitle>
          <PressableOpacity
            pressedOpacity={0.8}
            onPress={change}
            style={[BANK_ACCOUNT_CARD, styles.card, { borderColor: border.primary }]}
          >
            <BankAccountDetails account={account} />
            <ButtonFace variant={ButtonVariant.GenericBlue} size={ButtonSize.Nano}>
              {t('general.change')}
            </ButtonFace>
          </PressableOpacity>
        </View>
      </ScrollView>
      <BottomBar>
        <Button variant={ButtonVariant.Secondary} onPress={confirm}>
          {t('signed_in.bank_reminder.my_iban_is_correct')}
        </Button>
      </BottomBar>
    </Page>
  );
}

const styles = StyleSheet.create({
  content: { ...PAGE_COLUMN, gap: 32, padding: 16, paddingTop: 24 },
  question: { alignItems: 'center', gap: 12 },
  account: { gap: 10 },
  card: { borderWidth: StyleSheet.hairlineWidth, borderRadius: 8 },
});
