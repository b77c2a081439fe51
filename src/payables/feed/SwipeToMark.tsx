import { type ComponentProps, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import ReanimatedSwipeable, {
  type SwipeableMethods,
} from 'react-native-gesture-handler/ReanimatedSwipeable';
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
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { commitmentFields } from '../events';
import { getPayableInfo } from '../model';
import { useMarkCommitment } from '../useMarkCommitment';
import { CELL_RADIUS, PaymentListCell } from './PaymentListCell';

const PANEL_WIDTH = 95;
const THRESHOLD = 152;
/** A critically damped spring, so the row doesn't bounce. */
const SNAP = { mass: 1, stiffness: 400, damping: 40 };

type SwipeToMarkProps = ComponentProps<typeof PaymentListCell> & {
  container: CommitmentPayableItemContainer;
};

/** The row of a commitment that is owed to the user. Swiping it left marks it as paid. */
export function SwipeToMark({ container, now, onPress }: SwipeToMarkProps) {
  const { formatAmount } = useFormat();
  const { showAlert } = useAlert();
  const markCommitment = useMarkCommitment();
  const row = useRef<SwipeableMethods>(null);
  // In a browser, a drag with the mouse ends with a click on the row.
  const isSwiped = useRef(false);
  const isAsking = useRef(false);

  async function mark() {
    const marked = await markCommitment(container.commitment.id, 'paid');
    if (marked?.state !== PayableState.Marked) return;
    analytics.logEvent('commitment_marked_as_paid', commitmentFields(marked));
  }

  async function ask() {
    if (isAsking.current) return;
    isAsking.current = true;
    const { payerName: payer, amount } = getPayableInfo(container);
    await showAlert('dialog.beneficiary_mark_paid', mark, { payer, amount: formatAmount(amount) });
    isAsking.current = false;
    row.current?.close();
  }

  return (
    <ReanimatedSwipeable
      ref={row}
      friction={1.2}
      rightThreshold={THRESHOLD}
      overshootRight={false}
      animationOptions={SNAP}
      enableTrackpadTwoFingerGesture
      containerStyle={styles.row}
      onSwipeableOpenStartDrag={() => {
        isSwiped.current = true;
      }}
      onSwipeableClose={() => {
        isSwiped.current = false;
      }}
      onSwipeableWillOpen={ask}
      renderRightActions={(_progress, drag) => <MarkPanel drag={drag} />}
    >
      <PaymentListCell
        container={container}
        now={now}
        onPress={() => isSwiped.current || onPress(container)}
      />
    </ReanimatedSwipeable>
  );
}

/** Slides in with the row and rests at the edge. Past the threshold it jumps to the row. */
function MarkPanel({ drag }: { drag: SharedValue<number> }) {
  const { t } = useTranslation();
  const { container, label } = useTheme().colors;
  const isPast = useDerivedValue(() => drag.get() < -THRESHOLD);
  const stickiness = useDerivedValue(() => withTiming(isPast.get() ? 1 : 0, { duration: 90 }));
  const place = useAnimatedStyle(() => {
    const resting = Math.max(drag.get(), -PANEL_WIDTH);
    return { transform: [{ translateX: resting + (drag.get() - resting) * stickiness.get() }] };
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
    right: -PANEL_WIDTH,
    width: PANEL_WIDTH,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    padding: 16,
  },
  check: { marginTop: 8, padding: 5, borderRadius: 12 },
});
