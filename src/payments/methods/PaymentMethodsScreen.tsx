import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { StyleSheet } from 'react-native';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useAppSelector } from '@/state/hooks';
import { useMutation } from '@/state/useMutation';
import { Page, PageVariant } from '@/ui/Page';
import { LogoTile } from '@/ui/pictures/LogoTile';
import { PAYPAL_LOGO } from '@/ui/pictures/paymentLogos';
import { InsetGroupedListSection } from '@/ui/rows/InsetGroupedList';
import {
  InsetGroupedListSectionItem,
  InsetGroupedSectionItemType,
} from '@/ui/rows/InsetGroupedListSectionItem';
import { getFinancialAccountsThunk } from '../financialAccounts';
import { activeBankAccountSelector, activePaypalAccountSelector } from '../selectors';

export function PaymentMethodsScreen({ navigation }: ScreenProps<'PaymentMethods'>) {
  const { t } = useTranslation();
  const number = useAppSelector(activeBankAccountSelector)?.financial_account.account_number;
  const paypal = useAppSelector(activePaypalAccountSelector);
  const [fetchAccounts, { loading }] = useMutation(getFinancialAccountsThunk);

  useFocusEffect(
    useCallback(() => {
      fetchAccounts().catch(reportUnexpected);
    }, [fetchAccounts]),
  );

  return (
    <Page variant={PageVariant.Primary} useScrollView contentContainerStyle={styles.page}>
      <InsetGroupedListSection>
        <InsetGroupedListSectionItem
          type={InsetGroupedSectionItemType.Label}
          icon={{ source: 'bank' }}
          label={t('signed_in.payment_methods.bank_account')}
          arrow={{ label: number ? `•••• ${number.last_4}` : undefined }}
          loading={loading}
          onPress={() => navigation.navigate('FinancialAccounts')}
        />
        <InsetGroupedListSectionItem
          type={InsetGroupedSectionItemType.Label}
          icon={{ source: <LogoTile logo={PAYPAL_LOGO} size={20} /> }}
          label={t('signed_in.payment_methods.paypal')}
          arrow={{ label: paypal && t('signed_in.payment_methods.connected') }}
          onPress={() => navigation.navigate('PayPal')}
        />
      </InsetGroupedListSection>
    </Page>
  );
}

const styles = StyleSheet.create({ page: { padding: 16 } });
