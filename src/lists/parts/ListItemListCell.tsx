import { PixelRatio, StyleSheet, View } from 'react-native';
import type { ListItemContainer } from '@/api/records/listItems';
import { useTranslation } from '@/localisation/useTranslation';
import { AmountFormatSign } from '@/money/format/amounts';
import { formatTextColorV3 } from '@/money/format/colors';
import { useFormat } from '@/money/format/useFormat';
import { STATUS_TEXTS } from '@/payables/model';
import { isQueueListItemContainer } from '@/state/transactions/listItemRecords';
import { TransactionCategory } from '@/transactions/parts/TransactionCategory';
import { Icon } from '@/ui/Icon';
import { ProfileImage } from '@/ui/pictures/ProfileImage';
import { PressableRow } from '@/ui/rows/PressableRow';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { useListItemListCell } from '../useListItemListCell';
import { QueueState } from './QueueState';

const LIST_ITEM_LIST_CELL_HEIGHT = 75;

const CATEGORY_SIZE = 16 * PixelRatio.getFontScale();
const MARK_SIZE = 12 * PixelRatio.getFontScale();

type ListItemListCellProps = {
  container: ListItemContainer;
  /** The last cell of a day's card. */
  hasBorderBottomRadii: boolean;
  onPress: (container: ListItemContainer) => void;
};

/** An expense, an income or a money transfer. */
export function ListItemListCell({
  container,
  hasBorderBottomRadii,
  onPress,
}: ListItemListCellProps) {
  const { t } = useTranslation();
  const { label, icon, border } = useTheme().colors;
  const { formatAmount } = useFormat();
  const item = useListItemListCell(container);
  const { avatar, share, isDeleted, isSettled } = item;

  const color = isDeleted ? 'secondary' : 'primary';
  const struck = isDeleted && styles.struck;
  // A struck-through "Cancelled" would read as "not cancelled".
  const isPaidByStruck = isDeleted && !item.isUnpaid;
  const grey = label.secondary.foreground;
  const shareColors = formatTextColorV3(label.amount, share?.fractional ?? 0, isDeleted, isSettled);

  return (
    <PressableRow
      onPress={() => onPress(container)}
      style={[
        styles.cell,
        hasBorderBottomRadii ? styles.last : [styles.divided, { borderColor: border.primary }],
      ]}
    >
      <ProfileImage
        size={36}
        image={{ uri: avatar?.image?.small }}
        initials={avatar?.initials}
        userId={item.userId}
        grayscale={isSettled}
      />
      <View style={styles.texts}>
        <View style={styles.line}>
          <TransactionCategory id={item.categoryId} size={CATEGORY_SIZE} />
          <Text color={color} numberOfLines={2} style={[styles.text, struck]}>
            {item.name}
          </Text>
        </View>
        <View style={styles.line}>
          {item.isPaid && (
            <Icon
              name="checkCircle"
              size={MARK_SIZE}
              color={isSettled || isDeleted ? grey : icon.success.foreground}
            />
          )}
          {item.hasPicture && <Icon name="camera" size={MARK_SIZE} color={grey} />}
          {item.isRecurring && <Icon name="recurring" size={MARK_SIZE} color={grey} />}
          <Text
            size={14}
            color="secondary"
            numberOfLines={2}
            // Screen readers don't tell that a text is struck through.
            aria-label={isPaidByStruck ? `${t(STATUS_TEXTS.deleted)}, ${item.paidBy}` : undefined}
            style={[styles.text, isPaidByStruck && styles.struck]}
          >
            {item.paidBy}
          </Text>
        </View>
      </View>
      <View style={styles.amounts}>
        <Text color={color} numberOfLines={1} style={struck}>
          {formatAmount(item.amount)}
        </Text>
        {share && (
          <View style={[styles.pill, { backgroundColor: shareColors.background }]}>
            <Text weight="bold" size={12} color={shareColors} numberOfLines={1} style={struck}>
              {formatAmount(share, { sign: AmountFormatSign.PREPEND })}
            </Text>
          </View>
        )}
      </View>
      <QueueState
        status={isQueueListItemContainer(container) ? container.queue_info.status : undefined}
        style={styles.corner}
      />
    </PressableRow>
  );
}

const styles = StyleSheet.create({
  cell: {
    minHeight: LIST_ITEM_LIST_CELL_HEIGHT,
    marginHorizontal: 16,
    paddingHorizontal: 12,
    paddingVertical: 8,
  },
  divided: { borderBottomWidth: StyleSheet.hairlineWidth },
  last: { marginBottom: 12, borderBottomStartRadius: 12, borderBottomEndRadius: 12 },
  texts: { flex: 1, gap: 4 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  text: { flex: 1 },
  struck: { textDecorationLine: 'line-through' },
  amounts: { alignItems: 'flex-end', gap: 4 },
  pill: { minHeight: 19, justifyContent: 'center', paddingHorizontal: 8, borderRadius: 10 },
  corner: { position: 'absolute', top: 10, start: 10 },
});
