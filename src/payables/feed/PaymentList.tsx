import { StyleSheet, View } from 'react-native';
import type { CommitmentPayableItemContainer, PayableItemContainer } from '@/api/records/payables';
import { useFormat } from '@/money/format/useFormat';
import { useAppSelector } from '@/state/hooks';
import { getPayableItem } from '@/state/slices/payableItems';
import { useNow } from '@/state/useNow';
import { useToday } from '@/state/useToday';
import { useDrawDistance } from '@/ui/rows/useDrawDistance';
import { VirtualList, type VirtualListProps } from '@/ui/rows/VirtualList';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { isOwed, isUser } from '../model';
import { PayableItemSectionType, type PayableRow } from '../sections';
import { PaymentListCell } from './PaymentListCell';
import { SwipeToMark } from './SwipeToMark';

const PAYMENT_LIST_CELL_HEIGHT = 99;

type PaymentListProps = Omit<VirtualListProps<PayableRow>, 'data' | 'renderItem'> & {
  data: PayableRow[];
  /** This many payables from the top have a border. */
  highlightCount?: number;
  onPressPaymentItem: (container: PayableItemContainer) => void;
};

/** Payables of any kind under the headings of their days. */
export function PaymentList({
  data,
  highlightCount = 0,
  onPressPaymentItem,
  ...props
}: PaymentListProps) {
  const now = useNow();
  const userId = useAppSelector(({ user }) => user.id);
  const highlighted = data
    .filter(({ type }) => type === PayableItemSectionType.Container)
    .slice(0, highlightCount);

  return (
    <VirtualList
      data={data}
      keyExtractor={(row, index) =>
        'container' in row ? getPayableItem(row.container).id : `${index}`
      }
      getItemType={({ type }) => type}
      renderItem={({ item: row, target }) => {
        if (row.type === PayableItemSectionType.Heading) {
          return <PaymentListCellHeader time={row.time} isSticky={target === 'StickyHeader'} />;
        }
        const { container } = row;
        const cell = {
          now,
          isHighlighted: highlighted.includes(row),
          onPress: onPressPaymentItem,
        };
        return (
          <View style={styles.row}>
            {isOwedTo(container, userId) ? (
              // The key keeps a recycled row from inheriting the swipe of another commitment.
              <SwipeToMark key={container.commitment.id} container={container} {...cell} />
            ) : (
              <PaymentListCell container={container} {...cell} />
            )}
          </View>
        );
      }}
      // Otherwise a new payable is inserted above the viewport, where it isn't seen.
      maintainVisibleContentPosition={{ disabled: true }}
      drawDistance={useDrawDistance(PAYMENT_LIST_CELL_HEIGHT)}
      {...props}
    />
  );
}

const isOwedTo = (
  container: PayableItemContainer,
  userId: string,
): container is CommitmentPayableItemContainer =>
  'commitment' in container &&
  isOwed(container) &&
  isUser(container.commitment.beneficiary, userId);

function PaymentListCellHeader({ time, isSticky }: { time: number; isSticky: boolean }) {
  const { formatDateToAgo } = useFormat();
  const today = useToday();
  const { section, item } = useTheme().colors.list;
  return (
    <View
      aria-hidden={isSticky}
      style={[
        styles.heading,
        isSticky && [styles.sticky, { backgroundColor: item.normal.background }],
      ]}
    >
      <Text size={12} color={section} role="heading" aria-level={2}>
        {formatDateToAgo(time, today)}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { paddingHorizontal: 16, paddingBottom: 8 },
  heading: { minHeight: 30, paddingHorizontal: 16, paddingTop: 6, paddingBottom: 2 },
  sticky: { paddingHorizontal: 20 },
});
