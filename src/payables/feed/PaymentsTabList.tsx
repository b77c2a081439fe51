import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { syncKeyForPayments } from '@/state/sync/syncKeys';
import { usePagedList } from '@/state/sync/usePagedList';
import { RefreshControl } from '@/ui/controls/RefreshControl';
import { EmptyState, EmptyStateType } from '@/ui/EmptyState';
import { ListTimeout } from '@/ui/ListTimeout';
import { Spinner } from '@/ui/Spinner';
import { getPayableSectionsSelector } from '../selectors';
import { getPayableItemsThunk, type PaymentListFilter } from '../thunks';
import { openPayable } from './openPayable';
import { PaymentList } from './PaymentList';
import { HEADER_TOTAL_HEIGHT, PaymentsScrollView } from './PaymentsTabBar';

/** The list "All" or "Open", by day. */
export function PaymentsTabList({ filter }: { filter: PaymentListFilter }) {
  const key = syncKeyForPayments(filter);
  const navigation = useAppNavigation();
  const dispatch = useAppDispatch();
  const rows = useAppSelector((state) => getPayableSectionsSelector(state, key));
  const list = usePagedList({
    key,
    hasData: rows.length > 0,
    onFetch: useCallback(
      (page: number, reset: boolean) => dispatch(getPayableItemsThunk(filter, page, reset)),
      [dispatch, filter],
    ),
  });

  const isUpdating = rows.length > 0 && list.isFetching && !list.isRefreshing;
  return (
    <PaymentList
      data={rows}
      onPressPaymentItem={(container) => openPayable(navigation, container)}
      renderScrollComponent={PaymentsScrollView}
      refreshControl={
        <RefreshControl
          refreshing={list.isRefreshing}
          onRefresh={list.refresh}
          progressViewOffset={HEADER_TOTAL_HEIGHT}
        />
      }
      ListEmptyComponent={<ListListEmpty list={list} />}
      ListFooterComponent={<View style={styles.footer}>{isUpdating && <Spinner />}</View>}
      onEndReached={list.onEndReached}
    />
  );
}

function ListListEmpty({ list }: { list: ReturnType<typeof usePagedList> }) {
  const { hasFailed, hasAnswer, isRefreshing, refresh } = list;
  if (hasFailed ? isRefreshing : !hasAnswer) {
    return (
      <View style={styles.loading}>
        <Spinner />
      </View>
    );
  }
  return (
    <ListTimeout hasNetworkError={hasFailed} onFetchAgain={refresh} style={styles.failed}>
      <View style={styles.empty}>
        <EmptyState type={EmptyStateType.Payments} description="signed_in.awaiting.empty.title" />
      </View>
    </ListTimeout>
  );
}

const styles = StyleSheet.create({
  loading: { alignItems: 'center', paddingTop: '55%' },
  failed: { paddingTop: '22%' },
  empty: { paddingTop: '35%' },
  footer: { height: 75, alignItems: 'center', justifyContent: 'center' },
});
