import { sum } from 'es-toolkit/math';
import { Animated, StyleSheet } from 'react-native';
import { useTheme } from '@/ui/theme/useTheme';
import { useDirectionSign } from '@/ui/window/useDirectionSign';

export const TAB_GAP = 24;

// The native driver can't animate a width, so a bar of this width is scaled.
const BAR_WIDTH = 100;

type TabBarListIndicatorProps = {
  /** The index of the pager's page, with a fraction during a swipe. */
  position: Animated.AnimatedInterpolation<number>;
  widths: number[];
};

/** The bar under the selected tab. It follows the pager during a swipe. */
export function TabBarListIndicator({ position, widths }: TabBarListIndicatorProps) {
  const { background } = useTheme().colors.tab.indicator;
  const direction = useDirectionSign();
  const follow = (valueAt: (width: number, index: number) => number) =>
    position.interpolate({
      inputRange: widths.map((_, index) => index),
      outputRange: widths.map(valueAt),
      extrapolate: 'clamp',
    });
  const startOf = (index: number) => sum(widths.slice(0, index)) + index * TAB_GAP;

  const transform = [
    {
      translateX: follow((width, index) => direction * (startOf(index) + (width - BAR_WIDTH) / 2)),
    },
    { scaleX: follow((width) => width / BAR_WIDTH) },
  ];
  return <Animated.View style={[styles.bar, { backgroundColor: background, transform }]} />;
}

const styles = StyleSheet.create({
  bar: { position: 'absolute', start: 0, bottom: 0, width: BAR_WIDTH, height: 2 },
});
