import { StyleSheet, View } from 'react-native';
import type { MemberTotal } from '@/api/records/balances';
import { useTranslation } from '@/localisation/useTranslation';
import { ListMember } from '@/members/parts/ListMember';
import { useFormat } from '@/money/format/useFormat';
import { useGetListBalance } from '@/settlement/useGetListBalance';
import { userIdOfMember, userIdOfTotal } from '@/settlement/userIds';
import { useAppSelector } from '@/state/hooks';
import { useListState } from '@/state/sync/useListState';
import { Loader } from '@/ui/Loader';
import { GenericSeparator } from '@/ui/rows/GenericSeparator';
import { Text } from '@/ui/Text';

const MEMBER_CELL_HEIGHT = 70;
const MAX_ROWS = 5;

const isMember = (total: MemberTotal, userId: string) => userIdOfTotal(total) === userId;

/** The first member, the user, and those of the last three with a negative or zero balance. */
export const previewedTotals = (totals: MemberTotal[], userId: string) =>
  totals
    .filter(
      (total, index) =>
        index === 0 ||
        isMember(total, userId) ||
        (index >= totals.length - 3 && total.member_total.balance_total.fractional <= 0),
    )
    .slice(0, MAX_ROWS);

/** A preview of the members' balances, shown after a long press on iOS. */
export function ListListCellMenuPreview({ listId }: { listId: string }) {
  const { t } = useTranslation();
  const { formatAmount } = useFormat();
  const userId = useAppSelector(({ user }) => user.id);
  const [fetch, { data }] = useGetListBalance(listId);
  const { listBalance, localSync } = data;
  const { hasFetchedOnce } = useListState({
    key: localSync.key,
    onFetch: fetch,
    hasData: Boolean(listBalance?.member_totals.length),
  });

  if (!hasFetchedOnce) return <Loader style={styles.loader} />;
  return (
    <View>
      {previewedTotals(listBalance?.member_totals ?? [], userId).map((total) => {
        const { member, balance_total } = total.member_total;
        return (
          <View key={member.id}>
            <ListMember
              height={MEMBER_CELL_HEIGHT}
              withBorder={false}
              nickname={member.nickname}
              initials={member.avatar.initials}
              icon={{ uri: member.avatar.image?.small }}
              userId={userIdOfMember(member)}
              showYou={isMember(total, userId)}
              balance={balance_total}
            />
            <GenericSeparator />
          </View>
        );
      })}
      <View style={styles.footer}>
        <Text>
          {t('signed_in.balance.total_spent')}: {listBalance ? formatAmount(listBalance.total) : 0}
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  loader: { minHeight: MEMBER_CELL_HEIGHT },
  footer: { height: 65, alignItems: 'center', justifyContent: 'center' },
});
