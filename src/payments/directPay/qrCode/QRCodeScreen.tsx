import { useHeaderHeight } from '@react-navigation/elements';
import { useFocusEffect, useIsFocused, useLinkBuilder } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';
import { AppState, StyleSheet, View } from 'react-native';
import { baseUrl } from '@/api/configuration';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { isAway, useAppState } from '@/platform/lifecycle/useAppState';
import { navigationRef } from '@/shell/routing/navigationRef';
import {
  type DirectPayParams,
  type InnerScreenProps,
  QRCodeView,
} from '@/shell/routing/screenParams';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useAppSelector } from '@/state/hooks';
import { useMutation } from '@/state/useMutation';
import { OSegmentedControl } from '@/ui/controls/OSegmentedControl';
import { ListTimeout } from '@/ui/ListTimeout';
import { Loader } from '@/ui/Loader';
import { PAGE_COLUMN, Page, PageVariant } from '@/ui/Page';
import { getActiveFinancialAccountsThunk } from '../../financialAccounts';
import { getActiveFinancialAccountsSelector } from '../../selectors';
import { QRCodePreview } from './QRCodePreview';
import { QRCodeScanner } from './QRCodeScanner';

/** In a release, `baseUrl` begins with the first. Otherwise it is the local server's address. */
const CODE_PREFIXES = ['https://app.', `${baseUrl}/`];

/** The user's own code, and the scanner for somebody else's. */
export function QRCodeScreen({ route }: InnerScreenProps<DirectPayParams, 'QRCode'>) {
  const { t } = useTranslation();
  const appNavigation = useAppNavigation();
  const headerHeight = useHeaderHeight();
  const isFocused = useIsFocused();
  const openCode = useOpenCode();
  const hasAccount = useAppSelector(
    (state) => getActiveFinancialAccountsSelector(state).length > 0,
  );
  const [view, setView] = useState<QRCodeView>(route.params?.defaultView ?? QRCodeView.Preview);
  const [getAccounts, { hasFailed }] = useMutation(getActiveFinancialAccountsThunk);
  const [hasAnswer, setHasAnswer] = useState(false);
  const [isAppAway, setIsAppAway] = useState(isAway(AppState.currentState));
  useAppState((state) => setIsAppAway(isAway(state)));

  const fetchAccounts = useCallback(() => {
    getAccounts().then(() => setHasAnswer(true), reportUnexpected);
  }, [getAccounts]);
  useFocusEffect(fetchAccounts);

  return (
    <Page variant={PageVariant.Secondary} useBottomPadding={false}>
      <QRCodeScanner
        isActive={isFocused && !isAppAway && view === QRCodeView.Scanner}
        onScanned={openCode}
      />
      <View style={[styles.tabs, { marginTop: headerHeight }]}>
        <OSegmentedControl
          aria-label={t('web.titles.qrcode')}
          items={[
            { label: t('signed_in.qrcode.pay.my-qrcode'), value: QRCodeView.Preview },
            { label: t('signed_in.qrcode.pay.scanner'), value: QRCodeView.Scanner },
          ]}
          value={view}
          onChange={setView}
        />
      </View>
      {view === QRCodeView.Preview &&
        (hasAccount || hasAnswer ? (
          <QRCodePreview
            enabled={hasAccount}
            onAddPaymentMethod={() => appNavigation.replace('PaymentMethods')}
          />
        ) : (
          <ListTimeout hasNetworkError={hasFailed} onFetchAgain={fetchAccounts} centered>
            <Loader />
          </ListTimeout>
        ))}
    </Page>
  );
}

/** Closes the stack and opens the screen of a scanned link. Other codes are ignored. */
function useOpenCode() {
  const appNavigation = useAppNavigation();
  const { buildAction } = useLinkBuilder();
  // The camera goes on reporting the code while the screen closes.
  const isTaken = useRef(false);

  function actionOf(code: string) {
    if (!CODE_PREFIXES.some((prefix) => code.startsWith(prefix))) return undefined;
    try {
      return buildAction(new URL(code).pathname);
    } catch {
      // Not a URL, or not one of the app's links.
      return undefined;
    }
  }

  return (code: string) => {
    const action = !isTaken.current && actionOf(code);
    if (!action) return;
    isTaken.current = true;
    appNavigation.goBack();
    navigationRef.dispatch(action);
  };
}

const styles = StyleSheet.create({
  tabs: { ...PAGE_COLUMN, paddingTop: 8, paddingHorizontal: 16 },
});
