import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
  withTiming,
} from 'react-native-reanimated';
import { PayableState } from '@/api/entities/enumerations';
import type { CommitmentPayableItemContainer } from '@/api/records/payables';
import { useTranslation } from '@/localisation/useTranslation';
import { useFormat } from '@/money/format/useFormat';
import { analytics } from '@/platform/services/analytics';
import { useAlert } from '@/ui/dialogs/useAlert';
import { Icon } from '@/ui/Icon';
import { useSwipeGroup } from '@/ui/rows/SwipeGroup';
import { SwipeRow } from '@/ui/rows/SwipeRow';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { useDirectionSign } from '@/ui/window/useDirectionSign';
import { commitmentFields } from '../events';
import { getPayableInfo } from '../model';
import { useMarkCommitment } from '../useMarkCommitment';
import { CELL_RADIUS, PaymentListCell } from './PaymentListCell';

const SWIPABLE_WIDTH_ACTION = 95;
const SWIPABLE_THRESHOLD = 152;

type SwipeToMarkProps = ComponentProps<typeof PaymentListCell> & {
  container: CommitmentPayableItemContainer;
};

/** The row of a commitment that is owed to the user. Swiping it marks it as paid. */
export function SwipeToMark({ container, onPress, ...cell }: SwipeToMarkProps) {
  const { formatAmount } = useFormat();
  const { showAlert } = useAlert();
  const markCommitment = useMarkCommitment();
  const rows = useSwipeGroup();

  async function mark() {
    const marked = await markCommitment(container.commitment.id, 'paid');
    if (marked?.state !== PayableState.Marked) return;
    analytics.logEvent('commitment_marked_as_paid', commitmentFields(marked));
  }

  async function ask() {
    const { payerName: payer, amount } = getPayableInfo(container);
    await showAlert('dialog.beneficiary_mark_paid', mark, { payer, amount: formatAmount(amount) });
    rows.reset();
  }

  return (
    <SwipeRow
      opensFully
      friction={1.2}
      threshold={SWIPABLE_THRESHOLD}
      onOpen={ask}
      renderActions={({ revealed }) => <PaymentListCellActions revealed={revealed} />}
      style={styles.row}
    >
      <PaymentListCell
        {...cell}
        container={container}
        onPress={() => rows.isSwiping() || onPress(container)}
      />
    </SwipeRow>
  );
}

/** Slides in with the row and rests at the edge. Past the threshold it jumps to the row. */
function PaymentListCellActions({ revealed }: { revealed: SharedValue<number> }) {
  const { t } = useTranslation();
  const { container, label } = useTheme().colors;
  const direction = useDirectionSign();
  const isPast = useDerivedValue(() => revealed.get() > SWIPABLE_THRESHOLD);
  const stickiness = useDerivedValue(() => withTiming(isPast.get() ? 1 : 0, { duration: 90 }));
  const place = useAnimatedStyle(() => {
    const resting = Math.min(revealed.get(), SWIPABLE_WIDTH_ACTION);
    const shift = resting + (revealed.get() - resting) * stickiness.get();
    return { transform: [{ translateX: -direction * shift }] };
  });

  return (
    // Without swiping, the commitment's own screen offers the same.
    <View aria-hidden style={[styles.area, { backgroundColor: container.success.background }]}>
      <Animated.View style={[styles.panel, place]}>
        <View style={[styles.check, { backgroundColor: label.swipe.foreground }]}>
          <Icon name="check" size={14} strokeWidth={3} color={container.success.background} />
        </View>
        <Text weight="bold" size={12} color="swipe" centered>
          {t('signed_in.settlements.mark_paid')}
        </Text>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { borderRadius: CELL_RADIUS },
  area: { flex: 1, borderRadius: CELL_RADIUS },
  panel: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    end: -SWIPABLE_WIDTH_ACTION,
    width: SWIPABLE_WIDTH_ACTION,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    padding: 16,
  },
  check: { marginTop: 8, padding: 5, borderRadius: 12 },
});
