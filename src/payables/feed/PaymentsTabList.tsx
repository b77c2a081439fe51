import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { PayableState } from '@/api/entities/enumerations';
import type { CommitmentPayableItemContainer, PayableItemContainer } from '@/api/records/payables';
import { useFormat } from '@/money/format/useFormat';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { getPayableItem } from '@/state/slices/payableItems';
import { syncKeyForPayments } from '@/state/sync/syncKeys';
import { usePagedList } from '@/state/sync/usePagedList';
import { useNow } from '@/state/useNow';
import { useToday } from '@/state/useToday';
import { RefreshControl } from '@/ui/controls/RefreshControl';
import { EmptyState, EmptyStateType } from '@/ui/EmptyState';
import { ListTimeout } from '@/ui/ListTimeout';
import { useDrawDistance } from '@/ui/rows/useDrawDistance';
import { VirtualList } from '@/ui/rows/VirtualList';
import { Spinner } from '@/ui/Spinner';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { isUser } from '../model';
import { PayableItemSectionType, type PayableRow } from '../sections';
import { getPayableSectionsSelector } from '../selectors';
import { getPayableItemsThunk, type PaymentListFilter } from '../thunks';
import { openPayable } from './openPayable';
import { PaymentListCell } from './PaymentListCell';
import { HEADER_TOTAL_HEIGHT, PaymentsScrollView } from './PaymentsTabBar';
import { SwipeToMark } from './SwipeToMark';

const PAYMENT_LIST_CELL_HEIGHT = 99;

/** The list "All" or "Open", by day. */
export function PaymentsTabList({ filter }: { filter: PaymentListFilter }) {
  const key = syncKeyForPayments(filter);
  const navigation = useAppNavigation();
  const dispatch = useAppDispatch();
  const now = useNow();
  const userId = useAppSelector(({ user }) => user.id);
  const rows = useAppSelector((state) => getPayableSectionsSelector(state, key));
  const list = usePagedList({
    key,
    hasData: rows.length > 0,
    onFetch: useCallback(
      (page: number, reset: boolean) => dispatch(getPayableItemsThunk(filter, page, reset)),
      [dispatch, filter],
    ),
  });

  const open = (container: PayableItemContainer) => openPayable(navigation, container);

  function renderRow({ item: row }: { item: PayableRow }) {
    if (row.type === PayableItemSectionType.Heading)
      return <PaymentListCellHeader time={row.time} />;
    const { container } = row;
    return (
      <View style={styles.row}>
        {isOwedTo(container, userId) ? (
          // The key keeps a recycled row from inheriting the swipe of another commitment.
          <SwipeToMark
            key={container.commitment.id}
            container={container}
            now={now}
            onPress={open}
          />
        ) : (
          <PaymentListCell container={container} now={now} onPress={open} />
        )}
      </View>
    );
  }

  const isUpdating = rows.length > 0 && list.isFetching && !list.isRefreshing;
  return (
    <VirtualList
      data={rows}
      keyExtractor={(row, index) =>
        'container' in row ? getPayableItem(row.container).id : `${index}`
      }
      getItemType={({ type }) => type}
      renderItem={renderRow}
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
      // Otherwise a new payable is inserted above the viewport, where it isn't seen.
      maintainVisibleContentPosition={{ disabled: true }}
      drawDistance={useDrawDistance(PAYMENT_LIST_CELL_HEIGHT)}
    />
  );
}

const isOwedTo = (
  container: PayableItemContainer,
  userId: string,
): container is CommitmentPayableItemContainer =>
  'commitment' in container &&
  container.commitment.state === PayableState.Unpaid &&
  isUser(container.commitment.beneficiary, userId);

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

function PaymentListCellHeader({ time }: { time: number }) {
  const { formatDateToAgo } = useFormat();
  const today = useToday();
  const { section } = useTheme().colors.list;
  return (
    <View style={styles.heading}>
      <Text size={12} color={section} role="heading">
        {formatDateToAgo(time, today)}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { paddingHorizontal: 16, paddingBottom: 8 },
  heading: { minHeight: 30, paddingHorizontal: 16, paddingTop: 6, paddingBottom: 2 },
  loading: { alignItems: 'center', paddingTop: '55%' },
  failed: { paddingTop: '22%' },
  empty: { paddingTop: '35%' },
  footer: { height: 75, alignItems: 'center', justifyContent: 'center' },
});
