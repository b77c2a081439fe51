/*
 * Lists transactions that have been settled, page by page, for one settlement or for a whole list.
 * The two screens differ in where their sections come from and how a page is fetched; both hand
 * these to SettledItems, which does the paging, the failure handling and the navigation. The sync
 * key ties the parts together: it names the paged list whose progress usePagedList follows.
 * Fetched pages come back through the store as new sections, not as a return value.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { UnauthorizedError } from '@/api/errors';
import { failureText } from '@/lists/failureText';
import { ListItemList } from '@/lists/parts/ListItemList';
import { ListPlaceholder } from '@/lists/parts/ListPlaceholder';
import { transactionRoute } from '@/lists/transactionRoute';
import { useGetListItemSections } from '@/lists/useGetListItemSections';
import { useTranslation } from '@/localisation/useTranslation';
import { ensureListMembersThunk } from '@/members/thunks';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import {
  syncKeyForListItemsSettled,
  syncKeyForListSettlementTransactions,
} from '@/state/sync/syncKeys';
import { usePagedList } from '@/state/sync/usePagedList';
import type { ListItemSections } from '@/state/transactions/listItemSections';
import { settledItemSectionsSelector } from '@/state/transactions/listItemSelectors';
import { useStableCallback } from '@/state/useStableCallback';
import { RefreshControl } from '@/ui/controls/RefreshControl';
import { Page, PageVariant } from '@/ui/Page';
import { Spinner } from '@/ui/Spinner';
import { EmptyListMessage } from '../parts/EmptyListMessage';
import { getSettledListItemsThunk } from '../thunks';

/** The transactions that one settlement closed. */
export function SettlementTransactionsScreen({ route }: ScreenProps<'SettlementTransactions'>) {
  const { listId, settlementId } = route.params;
  const dispatch = useAppDispatch();
  const { t } = useTranslation();
  // The selector and the paged list must use this same key, or the rows shown would belong to
  // another list than the one being paged.
  const syncKey = syncKeyForListSettlementTransactions(listId, settlementId);
  const sections = useAppSelector((state) =>
    settledItemSectionsSelector(state, listId, state.user.id, syncKey),
  );
  // Runs for each page, so the members are ensured every time. If that step rejects, no
  // transactions are requested and the error goes on to SettledItems.
  async function fetch(page: number, reset: boolean) {
    // A link leads to a settlement without passing the list screen, which loads the members.
    await dispatch(ensureListMembersThunk(listId));
    await dispatch(getSettledListItemsThunk(page, reset, listId, settlementId));
  }

  return (
    <SettledItems
      syncKey={syncKey}
      sections={sections}
      fetch={fetch}
      emptyMessage={t('signed_in.transactions.empty_settlement_transactions')}
    />
  );
}

/** The transactions of all settlements of a list. */
export function SettledTransactionsScreen({ route }: ScreenProps<'SettledTransactions'>) {
  const { listId } = route.params;
  const [fetch, sections] = useGetListItemSections(listId, true);
  return (
    <SettledItems syncKey={syncKeyForListItemsSettled(listId)} sections={sections} fetch={fetch} />
  );
}

/**
 * The value that fetch resolves to is ignored; only its success or failure counts. Rows have to
 * arrive through sections.
 */
type SettledItemsProps = {
  syncKey: string;
  sections: ListItemSections;
  fetch: (page: number, reset: boolean) => Promise<unknown>;
  emptyMessage?: string;
};

function SettledItems({ syncKey, sections, fetch, emptyMessage = '' }: SettledItemsProps) {
  const navigation = useAppNavigation();
  const { t } = useTranslation();
  const { showFailure } = useNotificationToast();
  const { bottom } = useSafeAreaInsets();
  const hasRows = sections.items.length > 0;
  // Who has left the list can still open its settlements, but not their transactions.
  const [isRefused, setIsRefused] = useState(false);

  // Wraps the screen's fetch to react to a failure before the paged list hears of it.
  const onFetch = useStableCallback((page: number, reset: boolean) =>
    fetch(page, reset).catch((error) => {
      // Being refused is an outcome of its own: the list then shows the empty message instead of a
      // placeholder that offers another attempt.
      setIsRefused(error instanceof UnauthorizedError);
      // Only a fetch that starts over shows a toast. A failure on a later page stays silent here.
      if (reset) showFailure(failureText(error, t));
      // Thrown again so that usePagedList sees the rejection too. Without this a failed page would
      // count as fetched.
      throw error;
    }),
  );
  // hasData tells the hook whether the store already holds rows, for instance from an earlier
  // visit.
  const { hasAnswer, hasFailed, isFetchingMore, isRefreshing, refresh, onEndReached } =
    usePagedList({ key: syncKey, onFetch, hasData: hasRows });

  // While there are no rows the placeholder stands for the loading, so the pull indicator is kept
  // for a list that has some. During a refresh hasFailed is masked, which takes the old failure
  // off the placeholder while the new attempt runs. The footer keeps its 60 points of height with
  // or without the spinner, so the rows do not jump when a page loads.
  return (
    <Page variant={PageVariant.Primary} useBottomPadding={false}>
      <ListItemList
        sections={sections}
        refreshControl={<RefreshControl refreshing={isRefreshing && hasRows} onRefresh={refresh} />}
        ListEmptyComponent={
          hasAnswer || isRefused ? (
            <EmptyListMessage
              emptyMessage={
                isRefused ? t('signed_in.transactions.empty_settlement_transactions') : emptyMessage
              }
            />
          ) : (
            <ListPlaceholder hasFailed={hasFailed && !isRefreshing} onFetchAgain={refresh} />
          )
        }
        ListFooterComponent={
          <View style={[styles.footer, { marginBottom: bottom }]}>
            {isFetchingMore && <Spinner />}
          </View>
        }
        onEndReached={onEndReached}
        onPress={(container) => navigation.navigate('Transaction', transactionRoute(container))}
      />
    </Page>
  );
}

const styles = StyleSheet.create({ footer: { height: 60, justifyContent: 'center' } });
