import { StyleSheet, View } from 'react-native';
import type { Expense, Income } from '@/api/records/listItems';
import { truncateNickname } from '@/api/truncateNickname';
import { useTranslation } from '@/localisation/useTranslation';
import { Avatar } from '@/members/parts/Avatar';
import { listMemberSelector } from '@/members/selectors';
import { useFormat } from '@/money/format/useFormat';
import { useAppSelector } from '@/state/hooks';
import { Text } from '@/ui/Text';

/** Who paid an expense or received an income, and when. */
export function ViewTransactionPayer({ item }: { item: Expense | Income }) {
  const { t } = useTranslation();
  const { formatDateShort } = useFormat();
  const [verb, memberId, day] =
    'payed_by_id' in item
      ? (['paid', item.payed_by_id, item.payed_on] as const)
      : (['received', item.received_by_id, item.received_on] as const);
  const member = useAppSelector(
    (state) => listMemberSelector(state, item.list_id, memberId)?.member,
  );
  const isYou = useAppSelector(({ user }) => user.id === member?.user_id);

  const date = formatDateShort(day, false);
  const name = member ? truncateNickname(member.nickname) : t('general.unknown');
  return (
    <View style={styles.line}>
      <Avatar
        size={26}
        avatar={member?.avatar}
        userId={member?.user_id ?? undefined}
        grayscale={Boolean(item.settle_id)}
        portal
        name={name}
      />
      <Text size={14} numberOfLines={2} style={styles.text}>
        {isYou
          ? t(`signed_in.transactions.${verb}_by_you_on_date`, { date })
          : t(`signed_in.transactions.${verb}_by_on_date`, { name, date })}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { flex: 1 },
});
