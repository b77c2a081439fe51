import { useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { payPalPermissionUrl } from '@/api/configuration';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { useAppState } from '@/platform/lifecycle/useAppState';
import { openWebPage } from '@/platform/links/inAppBrowser';
import { leaveApp } from '@/platform/links/leaveApp';
import { analytics } from '@/platform/services/analytics';
import { useCancelButton } from '@/shell/headers/useCancelButton';
import { untilInFront } from '@/shell/routing/onceInFront';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useFailureToast } from '@/shell/toasts/useFailureToast';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { useLock } from '@/state/useLock';
import { useMutation } from '@/state/useMutation';
import { Button, ButtonVariant } from '@/ui/Button';
import { ListTimeout } from '@/ui/ListTimeout';
import { Loader } from '@/ui/Loader';
import { Page, PageVariant } from '@/ui/Page';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { LogoTile } from '@/ui/pictures/LogoTile';
import { PAYPAL_LOGO } from '@/ui/pictures/paymentLogos';
import {
  InsetGroupedListSection,
  InsetGroupedListSectionExcerpt,
} from '@/ui/rows/InsetGroupedList';
import { Text } from '@/ui/Text';
import { getFinancialAccountsThunk } from '../financialAccounts';
import { activePaypalAccountSelector } from '../selectors';
import { preparePaypalAccountForVerification } from './preparePaypalAccount';

/** Connects a PayPal account, or shows the connected one. */
export function PayPalScreen({ navigation, route }: ScreenProps<'PayPal'>) {
  const { t } = useTranslation();
  const showError = useFailureToast();
  const account = useAppSelector(activePaypalAccountSelector)?.financial_account;
  const [fetchAccounts, { loading, hasFailed }] = useMutation(getFinancialAccountsThunk);
  const isAtPayPal = useRef(false);

  // Every link back from PayPal brings new params, also when it names the same account again.
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useLayoutEffect(() => {
    fetchAccounts().catch(reportUnexpected);
  }, [fetchAccounts, route.params]);

  const isConnected = account !== undefined;
  useLayoutEffect(() => {
    navigation.setOptions({
      title: t(
        `signed_in.payment_methods.${isConnected || hasFailed ? 'paypal' : 'connect_paypal'}`,
      ),
    });
  }, [isConnected, hasFailed, navigation, t]);
  useCancelButton(!isConnected);

  // Only iOS says when its in-app browser closes. Elsewhere the app becomes active again.
  useAppState((state) => {
    if (state !== 'active' || !isAtPayPal.current) return;
    isAtPayPal.current = false;
    fetchAccounts().catch(reportUnexpected);
  });

  async function openPermissions() {
    isAtPayPal.current = true;
    await openWebPage(payPalPermissionUrl).catch(showError);
    await fetchAccounts().catch(reportUnexpected);
  }

  return (
    <Page variant={PageVariant.Primary} useScrollView contentContainerStyle={styles.page}>
      {loading && <Loader />}
      {!loading && !account && (
        <ListTimeout
          hasNetworkError={hasFailed}
          onFetchAgain={() => fetchAccounts().catch(reportUnexpected)}
          centered
        >
          <AddPaypal />
        </ListTimeout>
      )}
      {!loading && account && (
        <PayPalDetail email={account.external_account_id ?? ''} onRevoke={openPermissions} />
      )}
    </Page>
  );
}

function PayPalDetail({ email, onRevoke }: { email: string; onRevoke: () => void }) {
  const { t } = useTranslation();
  const [before, link, after] = t('signed_in.payment_methods.active_paypal_info');
  return (
    <InsetGroupedListSection
      excerpt={
        <PressableOpacity role="link" onPress={onRevoke}>
          <InsetGroupedListSectionExcerpt lineHeight={19}>
            {before}
            <Text color="highlight">{link}</Text>
            {after}
          </InsetGroupedListSectionExcerpt>
        </PressableOpacity>
      }
    >
      <View style={styles.account}>
        <Text size={12} color="secondary">
          {t('signed_in.payment_methods.paypal_account')}
        </Text>
        <Text>{email}</Text>
      </View>
    </InsetGroupedListSection>
  );
}

function AddPaypal() {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const navigation = useAppNavigation();
  const showError = useFailureToast();
  const [isConnecting, setIsConnecting] = useState(false);

  // Locked, because two presses at once would each create an account.
  const connect = useLock(async () => {
    setIsConnecting(true);
    await dispatch(preparePaypalAccountForVerification())
      .then(async ({ financial_account }) => {
        await untilInFront(navigation);
        const change = { paymentMethod: 'paypal', action: 'start_verification' };
        analytics.logEvent('financial_account_changed', change);
        return leaveApp(financial_account.oauth_url ?? '');
      })
      .catch(showError);
    setIsConnecting(false);
  });

  return (
    <>
      <View style={styles.panel}>
        <LogoTile logo={PAYPAL_LOGO} size={80} />
        <Text weight="bold" size={22} role="heading" centered>
          {t('signed_in.payment_methods.connect_paypal_title')}
        </Text>
        <Text lineHeight={22} centered>
          {t('signed_in.payment_methods.connect_paypal_body')}
        </Text>
      </View>
      <Button variant={ButtonVariant.Secondary} loading={isConnecting} onPress={connect}>
        {t('signed_in.payment_methods.connect_paypal')}
      </Button>
    </>
  );
}

const styles = StyleSheet.create({
  page: { paddingTop: 16, paddingHorizontal: 16 },
  account: { gap: 2, paddingVertical: 10, paddingHorizontal: 16 },
  panel: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 16 },
});
