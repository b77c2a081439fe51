import { useRef } from 'react';
import { ScrollView, StyleSheet, View, type ViewProps } from 'react-native';
import Animated, {
  type AnimatedProps,
  FadeIn,
  FadeOut,
  LayoutAnimationConfig,
  LinearTransition,
} from 'react-native-reanimated';
import { FinancialAccountState } from '@/api/entities/enumerations';
import type { FinancialAccountContainer } from '@/api/records/payables';
import { reportUnexpected } from '@/api/reportUnexpected';
import { ListPlaceholder } from '@/lists/parts/ListPlaceholder';
import type { PlainKey } from '@/localisation/keys';
import { useTranslation } from '@/localisation/useTranslation';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { syncKeyForFinancialAccounts } from '@/state/sync/syncKeys';
import { useListState } from '@/state/sync/useListState';
import { useQuery } from '@/state/useMutation';
import { BottomBar } from '@/ui/BottomBar';
import { Button, ButtonVariant } from '@/ui/Button';
import { RefreshControl } from '@/ui/controls/RefreshControl';
import type { GenericBottomSheetHandle } from '@/ui/dialogs/GenericBottomSheet';
import { Icon } from '@/ui/Icon';
import { PAGE_COLUMN, Page, PageVariant } from '@/ui/Page';
import { InsetGroupedListSectionTitle } from '@/ui/rows/InsetGroupedList';
import { PressableRow } from '@/ui/rows/PressableRow';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { getFinancialAccountsThunk } from '../financialAccounts';
import { selectFinancialBankAccounts } from '../selectors';
import { AddBankAccountSheet, FinancialAccountListEmpty } from './AddBankAccount';
import { BANK_ACCOUNT_CARD, BankAccountDetails } from './BankAccountDetails';
import { useStartVerification, useVerificationReturn } from './useVerification';

type Routes = 'FinancialAccounts' | 'FinancialAccountsModal' | 'FinancialAccountVerified';

/** The user's bank accounts. Pending ones appear once they are verified. */
export function FinancialAccountsScreen({ route }: Pick<ScreenProps<Routes>, 'route'>) {
  const { t } = useTranslation();
  const sheet = useRef<GenericBottomSheetHandle>(null);
  const [onFetch, { data }] = useQuery(selectFinancialBankAccounts, getFinancialAccountsThunk);
  const inState = (state: FinancialAccountState) =>
    data.filter(({ financial_account }) => financial_account.state === state);
  const preferred = inState(FinancialAccountState.Active);
  const verified = inState(FinancialAccountState.InActive);
  const accountCount = preferred.length + verified.length;
  const hasData = accountCount > 0;

  const { hasFetchedOnce, hasFailed, isRefreshing, refreshPages, resetPages } = useListState({
    key: syncKeyForFinancialAccounts(),
    hasData,
    onFetch,
  });
  const refresh = () => refreshPages().catch(reportUnexpected);
  const isPolling = useVerificationReturn(route.params?.orderStatusId, accountCount, resetPages);
  const { starting, verify } = useStartVerification();

  const rows = [
    <FinancialAccountSectionHeader
      key="preferred"
      text="signed_in.financial_accounts.preferred_bank_account"
    />,
    ...preferred.map(cellOf),
    preferred.length === 0 && <NoPreferredAccount key="none" />,
    verified.length > 0 && (
      <FinancialAccountSectionHeader
        key="verified"
        text="signed_in.financial_accounts.verified_bank_account"
      />
    ),
    ...verified.map(cellOf),
  ].filter(Boolean);
  const headers = verified.length > 0 ? [0, 1 + Math.max(preferred.length, 1)] : [0];
  // After a failed fetch the user may well have an account, and verifying it again costs money.
  const placeholder =
    hasFetchedOnce && !hasFailed ? (
      <FinancialAccountListEmpty starting={starting} onVerify={verify} />
    ) : (
      <ListPlaceholder hasFailed={hasFailed && !isRefreshing} onFetchAgain={refresh} />
    );

  return (
    <Page variant={PageVariant.Primary} useBottomPadding={false}>
      {/* Accounts that are stored already appear with the screen. */}
      <LayoutAnimationConfig skipEntering>
        <ScrollView
          contentContainerStyle={styles.content}
          stickyHeaderIndices={hasData ? headers : undefined}
          refreshControl={
            <RefreshControl
              refreshing={(isRefreshing && !hasFailed) || isPolling}
              progressViewOffset={10}
              onRefresh={refresh}
            />
          }
        >
          {hasData ? rows : <View style={styles.placeholder}>{placeholder}</View>}
        </ScrollView>
      </LayoutAnimationConfig>
      {(hasData || !hasFetchedOnce) && (
        <BottomBar>
          <Button
            variant={ButtonVariant.Secondary}
            loading={starting !== undefined}
            onPress={() => sheet.current?.present()}
          >
            {t('signed_in.financial_accounts.add_bank_account')}
          </Button>
        </BottomBar>
      )}
      <AddBankAccountSheet
        ref={sheet}
        onVerify={(scheme) => {
          sheet.current?.close();
          verify(scheme);
        }}
      />
    </Page>
  );
}

const cellOf = (container: FinancialAccountContainer) => (
  <FinancialAccountListCell key={container.financial_account.id} item={container} />
);

/** Fades in and out, and slides to its new place when the rows above it change. */
const Row = (props: AnimatedProps<ViewProps>) => (
  <Animated.View entering={FadeIn} exiting={FadeOut} layout={LinearTransition} {...props} />
);

function FinancialAccountSectionHeader({ text }: { text: PlainKey }) {
  const { t } = useTranslation();
  const { background } = useTheme().colors.container.primary;
  return (
    <Row style={[styles.header, { backgroundColor: background }]}>
      <InsetGroupedListSectionTitle>{t(text)}</InsetGroupedListSectionTitle>
    </Row>
  );
}

function FinancialAccountListCell({
  item: { financial_account: account },
}: {
  item: FinancialAccountContainer;
}) {
  const navigation = useAppNavigation();
  const { success } = useTheme().colors.label;
  return (
    <Row style={styles.cell}>
      <PressableRow
        onPress={() => navigation.navigate('FinancialAccount', { id: account.id })}
        style={BANK_ACCOUNT_CARD}
      >
        <BankAccountDetails account={account} />
        {account.state === FinancialAccountState.Active && (
          <Icon name="checkCircle" color={success.foreground} />
        )}
      </PressableRow>
    </Row>
  );
}

function NoPreferredAccount() {
  const { t } = useTranslation();
  const { error } = useTheme().colors.label;
  return (
    <Row style={styles.notice}>
      <Icon name="syncError" size={40} strokeWidth={1.5} color={error.foreground} />
      <Text size={14} lineHeight={19} centered>
        {t('signed_in.financial_accounts.no_preferred_bank_account')}
      </Text>
    </Row>
  );
}

const styles = StyleSheet.create({
  content: { ...PAGE_COLUMN, paddingHorizontal: 16, paddingBottom: 16 },
  placeholder: { paddingTop: 16 },
  header: { paddingVertical: 8 },
  cell: { marginBottom: 8 },
  notice: { alignItems: 'center', gap: 8, padding: 16 },
});
