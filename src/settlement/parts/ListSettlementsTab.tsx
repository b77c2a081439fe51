import { StyleSheet, View } from 'react-native';
import type { ListSettlement } from '@/api/records/balances';
import { ListPlaceholder } from '@/lists/parts/ListPlaceholder';
import { ListTabScrollView } from '@/lists/parts/ListTabScrollView';
import { LIST_REFRESH_OFFSET } from '@/lists/parts/listLayout';
import { useListTabFetch } from '@/lists/parts/useListTabFetch';
import { useTranslation } from '@/localisation/useTranslation';
import { useFormat } from '@/money/format/useFormat';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { syncKeyForSettlements } from '@/state/sync/syncKeys';
import { usePagedList } from '@/state/sync/usePagedList';
import { useToday } from '@/state/useToday';
import { RefreshControl } from '@/ui/controls/RefreshControl';
import { useDrawDistance } from '@/ui/rows/useDrawDistance';
import { VirtualList } from '@/ui/rows/VirtualList';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { listSettlementsByDateSelector } from '../selectors';
import { getListSettlementsThunk } from '../thunks';
import { EmptyListMessage } from './EmptyListMessage';
import {
  LIST_SETTLEMENT_LIST_CELL_HEIGHT,
  ListSettlementListSettleCell,
} from './ListSettlementListSettleCell';

const LIST_SETTLEMENT_LIST_DATE_CELL_HEIGHT = 25;

/** The list's settlements, newest first, under sticky dates. */
export function ListSettlementsTab({ listId }: { listId: string }) {
  const navigation = useAppNavigation();
  const dispatch = useAppDispatch();
  const { t } = useTranslation();
  const { data, indices } = useAppSelector((state) => listSettlementsByDateSelector(state, listId));

  const onFetch = useListTabFetch((page, reset) =>
    dispatch(getListSettlementsThunk(page, reset, listId)),
  );
  const { hasAnswer, hasFailed, isRefreshing, refresh, onEndReached } = usePagedList({
    key: syncKeyForSettlements(listId),
    onFetch,
    hasData: data.length > 0,
  });
  const open = ({ settle }: ListSettlement) =>
    navigation.navigate('SettlementOverview', { listId, settlementId: settle.id });

  return (
    <VirtualList
      data={data}
      keyExtractor={(row, index) => (row.type === 'date' ? `${index}` : row.settle.settle.id)}
      getItemType={({ type }) => type}
      renderItem={({ item: row, index, target }) =>
        row.type === 'date' ? (
          <ListSettlementListDateCell date={row.date} isSticky={target === 'StickyHeader'} />
        ) : (
          <ListSettlementListSettleCell
            item={row.settle}
            isLastOfDate={data[index + 1]?.type !== 'settle'}
            onPress={open}
          />
        )
      }
      stickyHeaderIndices={indices}
      ListEmptyComponent={
        hasAnswer ? (
          <EmptyListMessage emptyMessage={t('signed_in.settlements.empty_line')} />
        ) : (
          <ListPlaceholder hasFailed={hasFailed && !isRefreshing} onFetchAgain={refresh} />
        )
      }
      onEndReached={onEndReached}
      renderScrollComponent={ListTabScrollView}
      refreshControl={
        <RefreshControl
          refreshing={isRefreshing && hasAnswer}
          onRefresh={refresh}
          progressViewOffset={LIST_REFRESH_OFFSET}
        />
      }
      maintainVisibleContentPosition={{ disabled: true }}
      drawDistance={useDrawDistance(LIST_SETTLEMENT_LIST_CELL_HEIGHT)}
    />
  );
}

function ListSettlementListDateCell({ date, isSticky }: { date: string; isSticky: boolean }) {
  const { formatDateToAgo } = useFormat();
  const today = useToday();
  const { container, list } = useTheme().colors;
  const pill = container.notification.normal;
  return (
    // The page's background hides the cards that scroll behind the sticky copy.
    <View
      aria-hidden={isSticky}
      style={[styles.date, { backgroundColor: container.primary.background }]}
    >
      <View style={[styles.pill, isSticky && { backgroundColor: pill.background }]}>
        <Text size={12} color={isSticky ? pill : list.section} role="heading" aria-level={2}>
          {formatDateToAgo(date, today)}
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  date: {
    minHeight: LIST_SETTLEMENT_LIST_DATE_CELL_HEIGHT,
    alignItems: 'flex-start',
    justifyContent: 'center',
    paddingHorizontal: 16,
  },
  pill: { paddingVertical: 2, paddingHorizontal: 16, borderRadius: 10 },
});
