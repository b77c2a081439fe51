import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { useFormat } from '@/money/format/useFormat';
import { useToday } from '@/state/useToday';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

/** The heading of a settlement. */
export function ListItemListCellHeader1(settlement: { date: string; dailyNumber: number }) {
  const { t } = useTranslation();
  const { formatDate } = useFormat();
  const { section } = useTheme().colors.list;
  const title = t('signed_in.settlements.settlement_date', { date: formatDate(settlement.date) });
  return (
    <View style={styles.settlement}>
      <Text size={18} color={section} role="heading" aria-level={2}>
        {settlement.dailyNumber > 1 ? `${title} (${settlement.dailyNumber})` : title}
      </Text>
    </View>
  );
}

/** The heading of a day, which is the top of that day's card. */
export function ListItemListCellHeader2({ date, isSticky }: { date: string; isSticky: boolean }) {
  const { formatDateToAgo } = useFormat();
  const today = useToday();
  const { container, list } = useTheme().colors;
  return (
    // The page's background hides the cells that scroll behind the sticky copy's round corners.
    <View aria-hidden={isSticky} style={{ backgroundColor: container.primary.background }}>
      <View style={[styles.day, { backgroundColor: list.item.normal.background }]}>
        <Text size={12} color={list.section} role="heading" aria-level={2}>
          {formatDateToAgo(date, today)}
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  settlement: { minHeight: 45, justifyContent: 'center', paddingHorizontal: 16 },
  day: {
    minHeight: 25,
    justifyContent: 'center',
    marginHorizontal: 16,
    paddingHorizontal: 12,
    paddingTop: 4,
    borderTopStartRadius: 12,
    borderTopEndRadius: 12,
  },
});
