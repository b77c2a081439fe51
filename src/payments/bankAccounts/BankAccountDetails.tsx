import { StyleSheet, View } from 'react-native';
import type { FinancialAccount } from '@/api/records/payables';
import { useTranslation } from '@/localisation/useTranslation';
import { LogoTile } from '@/ui/pictures/LogoTile';
import { getBankIconById } from '@/ui/pictures/paymentLogos';
import { Text } from '@/ui/Text';
import { maskAccountNumber } from '../accountNumber';

/** The row around `BankAccountDetails`. */
export const BANK_ACCOUNT_CARD = {
  flexDirection: 'row',
  alignItems: 'center',
  gap: 12,
  padding: 16,
  borderRadius: 6,
} as const;

/** The bank's logo, the masked number and the holder, as the start of a row. */
export function BankAccountDetails({ account }: { account: FinancialAccount }) {
  const { t } = useTranslation();
  const { bank, account_number, account_holder, business_account } = account;
  return (
    <>
      <LogoTile logo={getBankIconById(bank?.bank.id)} size={40} />
      <View style={styles.texts}>
        {account_number && (
          <Text numberOfLines={1} adjustsFontSizeToFit>
            {maskAccountNumber(account_number)}
          </Text>
        )}
        <Text size={14} color="secondary" numberOfLines={1}>
          {account_holder}
        </Text>
        {business_account && (
          <Text size={14} color="error">
            {t('signed_in.financial_account.business_account')}
          </Text>
        )}
      </View>
    </>
  );
}

const styles = StyleSheet.create({ texts: { flex: 1 } });
