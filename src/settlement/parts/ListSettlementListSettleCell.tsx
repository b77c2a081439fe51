/*
 * Draws a settlement as a card in a list: who settled, the user's spending, and how the user
 * stands. One analysis of the settlement drives the lower part: its open amount decides on the dot
 * beside the card, the amount in the sentence and whether PayOrRequest appears. YouAre receives
 * that analysis ready-made, so the dot and the sentence cannot disagree about what is open.
 */
import { StyleSheet, View } from 'react-native';
import type { ListSettlement } from '@/api/records/balances';
import { useTranslation } from '@/localisation/useTranslation';
import { AmountFormatSign } from '@/money/format/amounts';
import { formatTextColorV3 } from '@/money/format/colors';
import { useFormat } from '@/money/format/useFormat';
import { useAppSelector } from '@/state/hooks';
import { Icon } from '@/ui/Icon';
import { GenericSeparator } from '@/ui/rows/GenericSeparator';
import { PressableRow } from '@/ui/rows/PressableRow';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import {
  analyseSettlement,
  getSettlementTranslationKey,
  type SettlementAnalysis,
} from '../commitments';
import { spendingIn } from '../spending';
import { PayOrRequest } from './PayOrRequest';

/** An estimate: a card is as high as its lines. */
export const LIST_SETTLEMENT_LIST_CELL_HEIGHT = 190;

/**
 * isLastOfDate only affects the spacing: other cells get 8 points below them. onPress receives the
 * settlement itself, so a parent can share one handler between cells.
 */
type SettleCellProps = {
  item: ListSettlement;
  isLastOfDate: boolean;
  onPress: (item: ListSettlement) => void;
};

export function ListSettlementListSettleCell({ item, isLastOfDate, onPress }: SettleCellProps) {
  const { t } = useTranslation();
  const { formatAmount } = useFormat();
  const { highlight } = useTheme().colors.container;
  const userId = useAppSelector((state) => state.user.id);
  const { list_name, created_by, currency } = item.settle;
  // created_by can be absent, and then the line about who settled is left out.
  const settler = created_by?.member_instance.nickname;
  const analysis = analyseSettlement(item, userId);

  // The label is the key of each spending line, so spendingIn has to return distinct labels. The
  // dot lies outside the pressable card, in the cell's side padding.
  return (
    <View style={[styles.cell, !isLastOfDate && styles.gap]}>
      <PressableRow onPress={() => onPress(item)} style={styles.card}>
        <View>
          <Text weight="bold" numberOfLines={2}>
            {list_name}
          </Text>
          {settler ? (
            <Text size={14} color="secondary" numberOfLines={2}>
              {t('signed_in.settlements.settled_by', { settler })}
            </Text>
          ) : null}
        </View>
        {spendingIn(item, userId).map(({ label, fractional }) => (
          <View key={label} style={styles.line}>
            <Text size={14} style={styles.label}>
              {t(label)}
            </Text>
            <Text size={14}>{formatAmount({ fractional, currency })}</Text>
          </View>
        ))}
        <GenericSeparator />
        <YouAre analysis={analysis} currency={currency} />
      </PressableRow>
      {analysis.openAmount !== 0 && (
        <View style={[styles.dot, { backgroundColor: highlight.background }]} />
      )}
    </View>
  );
}

/**
 * Ends in one of three ways: PayOrRequest when something is open, a check mark when the user took
 * part and all is done, or the sentence alone.
 */
function YouAre({ analysis, currency }: { analysis: SettlementAnalysis; currency: string }) {
  const { t } = useTranslation();
  const { formatAmount } = useFormat();
  const { label, icon } = useTheme().colors;
  const { didParticipate, openAmount: fractional } = analysis;
  // Taking part is checked as well, so the amount and PayOrRequest stay away from someone the
  // settlement does not concern.
  const isOpen = didParticipate && fractional !== 0;
  // The sign of the amount gives the direction: -1250 means the user owes, so isOwed is false and
  // the text shows 1250 without a sign. A pending settlement with nothing open gets no check mark,
  // since its zero does not yet mean that it is finished.
  return (
    <View style={[styles.line, styles.outcome]}>
      <Text style={styles.label}>
        {t(getSettlementTranslationKey(analysis))}
        {isOpen && (
          <Text weight="bold" color={formatTextColorV3(label.amount, fractional)}>
            {` ${formatAmount({ fractional, currency }, { sign: AmountFormatSign.HIDE })}`}
          </Text>
        )}
      </Text>
      {isOpen && <PayOrRequest isOwed={fractional > 0} status={analysis.openStatus} />}
      {didParticipate && !isOpen && !analysis.isPending && (
        <Icon name="checkCircle" size={24} color={icon.success.foreground} />
      )}
    </View>
  );
}

/**
 * The dot spans 5 to 11 points from the start edge, within the 16 of padding before the card. It
 * has no top, so the cell's justifyContent centres it vertically. The gap between cells is a
 * margin because padding would count towards the height and shift the dot off the card's middle.
 * The outcome's minimum height keeps the last line equally high with and without a button or icon
 * of up to 32 points.
 */
const styles = StyleSheet.create({
  cell: { justifyContent: 'center', paddingHorizontal: 16 },
  gap: { marginBottom: 8 },
  card: {
    flexDirection: 'column',
    alignItems: 'stretch',
    gap: 8,
    paddingVertical: 12,
    borderRadius: 12,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  outcome: { minHeight: 32 },
  label: { flex: 1 },
  dot: { position: 'absolute', start: 5, width: 6, height: 6, borderRadius: 3 },
});
