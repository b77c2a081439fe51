import { Platform, StyleSheet, View } from 'react-native';
import type { MemberTotal } from '@/api/records/balances';
import { truncateNickname } from '@/api/truncateNickname';
import { useTranslation } from '@/localisation/useTranslation';
import { formatTextColorV3 } from '@/money/format/colors';
import { useFormat } from '@/money/format/useFormat';
import { getListBalanceMemberSelector, getListBalanceUserSelector } from '@/settlement/selectors';
import { useAppSelector } from '@/state/hooks';
import { selectList } from '@/state/slices/lists';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

type BalanceBoxProps = {
  listId: string;
  memberId: string;
  /** What the user pays the member, in the list's currency; negative if the member pays. */
  paid: number;
};

/** The balances of the user and a member as they will be after a payment. */
export function BalanceBox({ listId, memberId, paid }: BalanceBoxProps) {
  const { t } = useTranslation();
  const { border } = useTheme().colors;
  const own = useAppSelector((state) => getListBalanceUserSelector(state, listId, state.user.id));
  const other = useAppSelector((state) => getListBalanceMemberSelector(state, listId, memberId));
  const currency = useAppSelector((state) => selectList(state, listId)?.list.currency);
  // Until they are fetched again, balances in the list's earlier currency can't be added to.
  if (!own || !other || own.member_total.balance_total.currency !== currency) return null;

  const { nickname, full_name } = other.member_total.member;
  return (
    <View style={[styles.box, { borderColor: border.primary }]}>
      <Text weight="bold" size={14}>
        {t(`signed_in.payment.${paid ? 'balances_after_payment' : 'balances'}`)}
      </Text>
      <View style={styles.columns}>
        <Balance name={t('general.you.default')} total={own} change={paid} />
        <Balance
          name={truncateNickname(nickname) || full_name}
          total={other}
          change={-paid}
          atEnd
        />
      </View>
    </View>
  );
}

type BalanceProps = { name: string; total: MemberTotal; change: number; atEnd?: boolean };

function Balance({ name, total, change, atEnd }: BalanceProps) {
  const { formatAmount, formatName } = useFormat();
  const { label } = useTheme().colors;
  const { balance_total } = total.member_total;
  const fractional = balance_total.fractional + change;
  return (
    <View accessible style={styles.column}>
      <Text size={14} color="secondary" numberOfLines={2} style={atEnd && styles.atEnd}>
        {`${formatName(name)}:`}
      </Text>
      <Text
        weight="bold"
        color={formatTextColorV3(label.amount, fractional)}
        numberOfLines={1}
        adjustsFontSizeToFit
        style={atEnd && styles.atEnd}
      >
        {formatAmount({ ...balance_total, fractional })}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { gap: 8, paddingVertical: 12, paddingHorizontal: 16, borderWidth: 1, borderRadius: 10 },
  columns: { flexDirection: 'row', gap: 12 },
  column: { flex: 1, justifyContent: 'space-between', gap: 2 },
  // On phones "right" means "end".
  atEnd: { textAlign: Platform.OS === 'web' ? ('end' as 'right') : 'right' },
});
