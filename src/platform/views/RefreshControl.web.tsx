import { type ComponentType, useRef, useState } from 'react';
import {
  ActivityIndicator,
  type GestureResponderEvent,
  type RefreshControlProps,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';

export type RefreshControlComponent = ComponentType<
  RefreshControlProps & {
    /** For screen readers in browsers. Phones announce their own control. */
    indicatorLabel?: string;
  }
>;

const SIZE = 40;
/** The indicator's maximum pull distance, and the distance that triggers a refresh. */
const MAX_PULL = 80;
const ENOUGH = 56;

/** Pull-to-refresh by touch, for which browsers have no built-in control. */
export const RefreshControl: RefreshControlComponent = ({
  refreshing,
  onRefresh,
  progressViewOffset = 0,
  progressBackgroundColor,
  tintColor,
  indicatorLabel,
  style,
  children,
}) => {
  const frame = useRef<View>(null);
  const start = useRef({ x: 0, y: 0 });
  const [pulled, setPulled] = useState(0);

  function begin({ nativeEvent }: GestureResponderEvent) {
    const [finger] = nativeEvent.touches;
    if (finger) start.current = { x: finger.pageX, y: finger.pageY };
    setPulled(0);
  }

  function follow(event: GestureResponderEvent) {
    const [finger, secondFinger] = event.nativeEvent.touches;
    const scroller = (frame.current as HTMLElement | null)?.firstElementChild;
    // A pull starts only when the list is scrolled to the top.
    if (!finger || secondFinger || !scroller || scroller.scrollTop > 0) return begin(event);

    const distance = finger.pageY - start.current.y;
    // A mostly horizontal drag is a row swipe, not a pull.
    if (pulled > 0 || distance > Math.abs(finger.pageX - start.current.x)) {
      setPulled(Math.min(Math.max(distance / 2, 0), MAX_PULL));
    }
  }

  function end() {
    if (pulled >= ENOUGH && !refreshing) onRefresh?.();
    setPulled(0);
  }

  const shown = pulled || (refreshing ? ENOUGH : 0);
  return (
    <View
      ref={frame}
      style={[style, styles.frame]}
      onTouchStart={begin}
      onTouchMove={follow}
      onTouchEnd={end}
      onTouchCancel={() => setPulled(0)}
    >
      {children}
      <View
        pointerEvents="none"
        aria-hidden={!refreshing}
        style={[
          styles.indicator,
          {
            top: progressViewOffset - SIZE,
            backgroundColor: progressBackgroundColor,
            opacity: Math.min(shown / ENOUGH, 1),
            transform: [{ translateY: shown }],
          },
        ]}
      >
        <ActivityIndicator
          aria-label={indicatorLabel}
          animating={refreshing}
          hidesWhenStopped={false}
          color={tintColor}
        />
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  // `overflow` would not override the scroll view's `overflowY`, and the frame would scroll too.
  frame: { overflowY: 'hidden' } as ViewStyle,
  indicator: {
    position: 'absolute',
    alignSelf: 'center',
    width: SIZE,
    height: SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: SIZE / 2,
    boxShadow: '0 1px 4px rgba(0, 0, 0, 0.25)',
  },
});
