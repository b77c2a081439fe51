import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { isBankReminderDue } from '@/payments/bankReminder';
import { activeBankAccountSelector } from '@/payments/selectors';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useAppSelector } from '@/state/hooks';
import { NoticeBox } from '@/ui/NoticeBox';

/** Periodically reminds the user to check their bank account. */
export function ListListHeader() {
  const navigation = useAppNavigation();
  const { t } = useTranslation();
  const account = useAppSelector(activeBankAccountSelector)?.financial_account;
  const confirmedAt = useAppSelector(({ appSettings }) => appSettings.bankReminder ?? 0);

  if (!account || !isBankReminderDue(account.created_at * 1000, confirmedAt, Date.now())) {
    return null;
  }
  return (
    <View style={styles.place}>
      <NoticeBox
        kind="warning"
        title={t('warning.bank_reminder.title')}
        underline={t('warning.bank_reminder.underline')}
        onPress={() => navigation.navigate('BankReminder')}
      />
    </View>
  );
}

const styles = StyleSheet.create({ place: { paddingHorizontal: 16, paddingVertical: 12 } });
