import { StyleSheet, View } from 'react-native';
import { handledByCaller } from '@/api/endpoints/requests';
import type { Amount } from '@/api/records/amount';
import type { MemberTotal } from '@/api/records/balances';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { useFormat } from '@/money/format/useFormat';
import { spentBy } from '@/settlement/memberTotals';
import { getListBalanceUserSelector } from '@/settlement/selectors';
import { useGetListBalance } from '@/settlement/useGetListBalance';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useAppSelector } from '@/state/hooks';
import { useListState } from '@/state/sync/useListState';
import { Button, ButtonVariant } from '@/ui/Button';
import { RefreshControl } from '@/ui/controls/RefreshControl';
import { GenericSeparator } from '@/ui/rows/GenericSeparator';
import { useDrawDistance } from '@/ui/rows/useDrawDistance';
import { VirtualList } from '@/ui/rows/VirtualList';
import { Text } from '@/ui/Text';
import { ListPlaceholder } from '../parts/ListPlaceholder';
import { ListTabScrollView } from '../parts/ListTabScrollView';
import { LIST_REFRESH_OFFSET } from '../parts/listLayout';
import { useListTabFetch } from '../parts/useListTabFetch';
import { LIST_BALANCE_LIST_CELL_HEIGHT, ListBalanceListCell } from './ListBalanceListCell';

/** Every member's balance in the list, in the server's order. */
export function ListBalanceTab({ listId }: { listId: string }) {
  const navigation = useAppNavigation();
  const { t } = useTranslation();
  const own = useAppSelector((state) => getListBalanceUserSelector(state, listId, state.user.id));
  const [fetch, { data }] = useGetListBalance(listId, handledByCaller);
  const { listBalance, localSync } = data;
  const totals = listBalance?.member_totals;

  const onFetch = useListTabFetch(fetch);
  const { hasFailed, isRefreshing, refreshPages } = useListState({
    key: localSync.key,
    onFetch,
    hasData: Boolean(totals?.length),
  });
  const refresh = () => refreshPages().catch(reportUnexpected);

  return (
    <VirtualList
      data={totals}
      keyExtractor={({ member_total }) => member_total.member.id}
      renderItem={({ item, index }) => (
        <ListBalanceListCell
          item={item}
          isYou={item === own}
          hasBorderTopRadii={index === 0}
          hasBorderBottomRadii={item === totals?.at(-1)}
          onPress={(memberId) => navigation.navigate('MemberProfile', { listId, memberId })}
        />
      )}
      ItemSeparatorComponent={GenericSeparator}
      ListHeaderComponent={
        listBalance && (
          <Button
            variant={ButtonVariant.Secondary}
            onPress={() => navigation.navigate('SettlementPreview', { listId })}
            style={styles.settle}
          >
            {t('signed_in.balance.settle_all_balances')}
          </Button>
        )
      }
      ListFooterComponent={
        listBalance ? (
          <Spending own={own} total={listBalance.total} />
        ) : (
          <ListPlaceholder hasFailed={hasFailed && !isRefreshing} onFetchAgain={refresh} />
        )
      }
      renderScrollComponent={ListTabScrollView}
      refreshControl={
        <RefreshControl
          refreshing={isRefreshing && listBalance !== undefined}
          onRefresh={refresh}
          progressViewOffset={LIST_REFRESH_OFFSET}
        />
      }
      maintainVisibleContentPosition={{ disabled: true }}
      drawDistance={useDrawDistance(LIST_BALANCE_LIST_CELL_HEIGHT)}
      contentContainerStyle={styles.content}
    />
  );
}

function Spending({ own, total }: { own?: MemberTotal; total: Amount }) {
  const { t } = useTranslation();
  const { formatAmount } = useFormat();
  return (
    <View style={styles.spending}>
      <View style={styles.column}>
        <Text size={14}>{t('signed_in.balance.spent_by_you')}</Text>
        <Text weight="bold" numberOfLines={1} adjustsFontSizeToFit>
          {own ? formatAmount(spentBy(own)) : '0'}
        </Text>
      </View>
      <View style={[styles.column, styles.atEnd]}>
        <Text size={14}>{t('signed_in.balance.total_spent')}</Text>
        <Text weight="bold" numberOfLines={1} adjustsFontSizeToFit>
          {formatAmount(total) || '0'}
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 16 },
  settle: { marginVertical: 12 },
  spending: { flexDirection: 'row', gap: 12, marginTop: 12, paddingHorizontal: 16 },
  column: { flex: 1, gap: 2 },
  atEnd: { alignItems: 'flex-end' },
});
