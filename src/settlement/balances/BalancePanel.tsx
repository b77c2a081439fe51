import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import type { Amount } from '@/api/records/amount';
import type { MemberTotal } from '@/api/records/balances';
import type { PlainKey } from '@/localisation/keys';
import { useTranslation } from '@/localisation/useTranslation';
import { AmountFormatSign } from '@/money/format/amounts';
import { formatTextColorV3 } from '@/money/format/colors';
import { useFormat } from '@/money/format/useFormat';
import { Icon } from '@/ui/Icon';
import { GenericSeparator } from '@/ui/rows/GenericSeparator';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

const MEMBER_HEADER_PROFILE_BALANCE_HEIGHT = 70;
const MEMBER_HEADER_PROFILE_BALANCE_OPENED_TRANSITION = 300;
const MEMBER_HEADER_PROFILE_BALANCE_CLOSED_TRANSITION = 225;

type Figure = [label: PlainKey, amount: Amount];

/** The expenses, and the incomes and payments if the member has any. */
function totalRows({ member_total: totals }: MemberTotal) {
  const rows: [Figure, Figure][] = [
    [
      ['signed_in.balance.total_paid', totals.expense_total],
      ['signed_in.balance.total_share', totals.cost_total],
    ],
    [
      ['signed_in.balance.income_shared', totals.income_shared_total],
      ['signed_in.balance.income_received', totals.income_received_total],
    ],
    [
      ['signed_in.balance.payments_made', totals.payments_paid_total],
      ['signed_in.balance.payments_received', totals.payments_received_total],
    ],
  ];
  return rows.filter((row, index) => index === 0 || row.some(([, sum]) => sum.fractional !== 0));
}

type BalancePanelProps = { total: MemberTotal; isOpen: boolean; onPress: () => void };

/** A member's balance, which opens to show the totals that it is made of. */
export function BalancePanel({ total, isOpen, onPress }: BalancePanelProps) {
  const { t } = useTranslation();
  const { formatAmount } = useFormat();
  const { label, border } = useTheme().colors;
  const balance = total.member_total.balance_total;

  const totalsHeight = useSharedValue(0);
  const duration = isOpen
    ? MEMBER_HEADER_PROFILE_BALANCE_OPENED_TRANSITION
    : MEMBER_HEADER_PROFILE_BALANCE_CLOSED_TRANSITION;
  const unfolding = useAnimatedStyle(() => ({
    height: withTiming(isOpen ? totalsHeight.get() : 0, { duration }),
  }));
  const turning = useAnimatedStyle(() => ({
    transform: [{ rotate: withTiming(isOpen ? '0deg' : '180deg', { duration }) }],
  }));

  return (
    <Pressable role="button" aria-expanded={isOpen} onPress={onPress} style={styles.panel}>
      <GenericSeparator />
      <View style={styles.balance}>
        <Text style={styles.label}>{t('signed_in.balance.balance')}</Text>
        <Text
          weight="bold"
          size={22}
          color={formatTextColorV3(label.amount, balance.fractional)}
          numberOfLines={1}
          adjustsFontSizeToFit
          style={styles.amount}
        >
          {formatAmount(balance)}
        </Text>
        <Animated.View style={turning}>
          <Icon name="chevronUp" size={28} color={label.primary.foreground} />
        </Animated.View>
      </View>
      <Animated.View aria-hidden={!isOpen} style={[styles.clip, unfolding]}>
        <View
          onLayout={({ nativeEvent }) => totalsHeight.set(nativeEvent.layout.height)}
          style={styles.totals}
        >
          {totalRows(total).map(([plus, minus]) => (
            <View key={plus[0]} style={[styles.row, { borderColor: border.primary }]}>
              <Total figure={plus} />
              <View style={[styles.rule, { backgroundColor: border.primary }]} />
              <Total figure={minus} />
            </View>
          ))}
        </View>
      </Animated.View>
    </Pressable>
  );
}

function Total({ figure: [label, amount] }: { figure: Figure }) {
  const { t } = useTranslation();
  const { formatAmount } = useFormat();
  return (
    <View style={styles.total}>
      <Text size={14} color="secondary">
        {t(label)}
      </Text>
      <Text numberOfLines={1} adjustsFontSizeToFit>
        {formatAmount(amount, { sign: AmountFormatSign.HIDE })}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  // The card around the panel would clip a focus ring outside it.
  panel: { borderBottomStartRadius: 12, borderBottomEndRadius: 12, outlineOffset: -2 },
  balance: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: MEMBER_HEADER_PROFILE_BALANCE_HEIGHT,
    paddingStart: 16,
    paddingEnd: 12,
  },
  label: { flexGrow: 1, flexShrink: 0 },
  amount: { flexShrink: 1 },
  clip: { overflow: 'hidden' },
  // Positioned, so that it is measured at its full height while the panel is closed.
  totals: { position: 'absolute', start: 0, end: 0 },
  row: { flexDirection: 'row', borderTopWidth: StyleSheet.hairlineWidth },
  rule: { width: StyleSheet.hairlineWidth },
  total: { flex: 1, gap: 2, paddingVertical: 12, paddingHorizontal: 16 },
});
