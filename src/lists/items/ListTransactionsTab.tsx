import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { syncKeyForListItems } from '@/state/sync/syncKeys';
import { usePagedList } from '@/state/sync/usePagedList';
import { Button, ButtonVariant } from '@/ui/Button';
import { RefreshControl } from '@/ui/controls/RefreshControl';
import { Spinner } from '@/ui/Spinner';
import { Text } from '@/ui/Text';
import { ListItemList } from '../parts/ListItemList';
import { ListPlaceholder } from '../parts/ListPlaceholder';
import { ListTabScrollView } from '../parts/ListTabScrollView';
import { LIST_REFRESH_OFFSET } from '../parts/listLayout';
import { useListTabFetch } from '../parts/useListTabFetch';
import { transactionRoute } from '../transactionRoute';
import { useGetListItemSections } from '../useGetListItemSections';
import { useListByIdFromStore } from '../useLists';
import { ListFab } from './ListFab';
import { SearchRow } from './SearchRow';

/** The list's unsettled items, newest first, with those that wait in the offline queue. */
export function ListTransactionsTab({ listId }: { listId: string }) {
  const navigation = useAppNavigation();
  const list = useListByIdFromStore(listId)?.list;
  const [fetch, sections] = useGetListItemSections(listId, false);
  const hasRows = sections.items.length > 0;
  const hasSettled = Boolean(list?.settles_count);

  const onFetch = useListTabFetch(fetch);
  const {
    hasAnswer,
    hasFailed,
    hasFetchedAll,
    isFetchingMore,
    isRefreshing,
    refresh,
    onEndReached,
  } = usePagedList({ key: syncKeyForListItems(listId), onFetch, hasData: hasRows });

  function footer() {
    if (!hasAnswer) {
      return <ListPlaceholder hasFailed={hasFailed && !isRefreshing} onFetchAgain={refresh} />;
    }
    if (!hasRows) return <NoItems listId={listId} hasSettled={hasSettled} />;
    return (
      <View style={styles.footer}>
        {isFetchingMore && <Spinner />}
        {!isFetchingMore && hasFetchedAll && hasSettled && (
          <ListItemsButtonContainer listId={listId} />
        )}
      </View>
    );
  }

  return (
    <>
      <ListFab listId={listId} />
      <ListItemList
        sections={sections}
        renderScrollComponent={ListTabScrollView}
        refreshControl={
          <RefreshControl
            refreshing={isRefreshing && hasAnswer}
            onRefresh={refresh}
            progressViewOffset={LIST_REFRESH_OFFSET}
          />
        }
        ListHeaderComponent={
          list && (hasRows || (hasAnswer && hasSettled)) ? (
            <SearchRow listId={listId} listCurrency={list.currency} />
          ) : undefined
        }
        ListFooterComponent={footer()}
        onEndReached={onEndReached}
        onPress={(container) => navigation.navigate('Transaction', transactionRoute(container))}
      />
    </>
  );
}

function NoItems({ listId, hasSettled }: { listId: string; hasSettled: boolean }) {
  const { t } = useTranslation();
  const lines = hasSettled
    ? [t('signed_in.transactions.all_transactions_settled')]
    : [t('signed_in.transactions.empty_line1'), t('signed_in.transactions.empty_line2')];
  return (
    <View style={styles.noItems}>
      <Text color="secondary" lineHeight={22} centered>
        {lines.join('\n')}
      </Text>
      {hasSettled && <ListItemsButtonContainer listId={listId} />}
    </View>
  );
}

function ListItemsButtonContainer({ listId }: { listId: string }) {
  const navigation = useAppNavigation();
  const { t } = useTranslation();
  return (
    <Button
      variant={ButtonVariant.Tertiary}
      onPress={() => navigation.navigate('SettledTransactions', { listId })}
    >
      {t('signed_in.transactions.show_settled')}
    </Button>
  );
}

const styles = StyleSheet.create({
  // The lower half stays free, so that the add button covers nothing at the end of the list.
  footer: { minHeight: 100, paddingHorizontal: 16, paddingBottom: 56 },
  noItems: { gap: 24, paddingHorizontal: 16, paddingVertical: 40 },
});
