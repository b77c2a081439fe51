import { type ReactNode, useState } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useDirectionSign } from '../window/useDirectionSign';
import { useSwipeGroup } from './SwipeGroup';

/** A critically damped spring, so the row doesn't bounce. */
const SNAP = { mass: 1, stiffness: 400, damping: 40, overshootClamping: true };
/** A flick counts as if the finger had moved on for this many seconds. */
const TOSS = 0.05;
const OVERSHOOT_FRICTION = 1.2;

type Swipe = {
  /** How far the row has moved aside. */
  revealed: SharedValue<number>;
  isOpen: boolean;
  wasSwiped: boolean;
};

type SwipeRowProps = {
  /** Opens over the row's whole width. By default it opens as far as its actions are wide. */
  opensFully?: boolean;
  /** A shorter swipe doesn't open the row. */
  threshold?: number;
  /** The row moves this many times less than the finger. */
  friction?: number;
  onOpen?: () => void;
  renderActions: (swipe: Swipe) => ReactNode;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/**
 * A row that reveals actions at its end: on a swipe to the left, or to the right in RTL layouts,
 * which the gesture library's own row can't do. The list needs a `SwipeGroup`.
 */
export function SwipeRow({
  opensFully,
  threshold = 0,
  friction = 1,
  onOpen,
  renderActions,
  style,
  children,
}: SwipeRowProps) {
  const rows = useSwipeGroup();
  const direction = useDirectionSign();
  const revealed = useSharedValue(0);
  const revealedBefore = useSharedValue(0);
  const actionsWidth = useSharedValue(0);
  const [isOpen, setIsOpen] = useState(false);
  const [wasSwiped, setWasSwiped] = useState(false);
  const [row] = useState(() => ({
    close() {
      revealed.set(withSpring(0, SNAP));
      setIsOpen(false);
    },
  }));

  function startSwipe() {
    rows.startSwipe();
    setWasSwiped(true);
  }

  function endSwipe(opens: boolean) {
    rows.endSwipe();
    setIsOpen(opens);
    if (!opens) return;
    rows.open(row);
    if (!isOpen) onOpen?.();
  }

  const swipe = Gesture.Pan()
    .activeOffsetX([-10, 10])
    .enableTrackpadTwoFingerGesture(true)
    .onStart(() => {
      revealedBefore.set(revealed.get());
      scheduleOnRN(startSwipe);
    })
    .onUpdate(({ translationX }) => {
      const pulled = Math.max(0, revealedBefore.get() - (direction * translationX) / friction);
      const beyond = Math.max(0, pulled - actionsWidth.get());
      revealed.set(pulled - beyond + beyond / OVERSHOOT_FRICTION);
    })
    .onEnd(({ translationX, velocityX }, isReleased) => {
      const thrown = (-direction * (translationX + TOSS * velocityX)) / friction;
      const opens = isReleased && thrown > (isOpen ? -threshold : threshold);
      revealed.set(withSpring(opens ? actionsWidth.get() : 0, SNAP));
      scheduleOnRN(endSwipe, opens);
    });

  const slide = useAnimatedStyle(() => ({
    transform: [{ translateX: -direction * revealed.get() }],
  }));
  // A pressed row is translucent, and the actions would show through it.
  const showActions = useAnimatedStyle(() => ({ opacity: revealed.get() > 0 ? 1 : 0 }));

  return (
    <GestureDetector gesture={swipe} touchAction="pan-y">
      <View style={[styles.frame, style]}>
        <Animated.View
          onLayout={({ nativeEvent }) => actionsWidth.set(nativeEvent.layout.width)}
          style={[styles.actions, opensFully && styles.wholeRow, showActions]}
        >
          {renderActions({ revealed, isOpen, wasSwiped })}
        </Animated.View>
        <Animated.View style={slide}>
          {children}
          {isOpen && (
            <Pressable
              aria-hidden
              tabIndex={-1}
              onPress={() => rows.isSwiping() || row.close()}
              style={StyleSheet.absoluteFill}
            />
          )}
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  actions: { position: 'absolute', top: 0, bottom: 0, end: 0, flexDirection: 'row' },
  wholeRow: { start: 0 },
});
