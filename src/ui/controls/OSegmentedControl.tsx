import { useEffect, useEffectEvent, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Directions, Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import { Pressable } from '@/platform/input/Pressable';
import { tabStopProps } from '@/platform/input/useArrowKeys';
import { HIT_SLOP_VERTICAL } from '../hitSlop';
import { Text } from '../Text';
import { useTheme } from '../theme/useTheme';
import { useDirectionSign } from '../window/useDirectionSign';

const SLIDE = { duration: 350, easing: Easing.inOut(Easing.ease) };
const FADE = { duration: 100, easing: Easing.linear };

type OSegmentedControlProps<Value> = {
  /** What is chosen here, for screen readers. */
  'aria-label': string;
  items: { label: string; value: Value }[];
  value: Value;
  /** Also called when a new `value` prop changes the selection. */
  onChange: (value: Value) => void;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
};

export function OSegmentedControl<Value>({
  'aria-label': label,
  items,
  value,
  onChange,
  disabled = false,
  style,
}: OSegmentedControlProps<Value>) {
  const { segmentedControl, field } = useTheme().colors;
  const direction = useDirectionSign();
  const [segmentWidth, setSegmentWidth] = useState(0);
  const wanted = Math.max(
    0,
    items.findIndex((item) => item.value === value),
  );
  const [first] = useState(wanted);
  const [current, setCurrent] = useState(first);
  const position = useSharedValue(first);

  function select(index: number, newValue: Value) {
    if (disabled) return;
    position.set(withTiming(index, SLIDE));
    setCurrent(index);
    onChange(newValue);
  }

  const follow = useEffectEvent((newValue: Value) => {
    if (wanted !== current) select(wanted, newValue);
  });
  useEffect(() => follow(value), [value]);

  const flingTo = (side: Directions, index: number) =>
    Gesture.Fling()
      .direction(side)
      .hitSlop(25)
      .runOnJS(true)
      .onStart(() => {
        const item = items[index];
        if (item) select(index, item.value);
      });
  const fling = Gesture.Race(
    flingTo(Directions.RIGHT, current + direction),
    flingTo(Directions.LEFT, current - direction),
  );

  // Relative to the first selection, so that the pill is in place before anything is measured.
  const pillPlace = useAnimatedStyle(() => ({
    transform: [{ translateX: (position.get() - first) * segmentWidth * direction }],
  }));
  const share = 100 / items.length;

  return (
    <GestureDetector gesture={fling} touchAction="pan-y">
      <View
        role="radiogroup"
        aria-label={label}
        onLayout={({ nativeEvent: { layout } }) => setSegmentWidth(layout.width / items.length - 2)}
        style={[styles.track, { backgroundColor: segmentedControl.normal.background }, style]}
      >
        <View style={[styles.segments, { marginHorizontal: items.length }]}>
          <Animated.View
            style={[
              styles.pill,
              { width: `${share}%`, start: `${share * first}%` },
              { backgroundColor: segmentedControl.selected.background },
              pillPlace,
            ]}
          />
          {items.map((item, index) => (
            <Pressable
              key={item.label}
              role="radio"
              aria-checked={index === current}
              disabled={disabled}
              {...tabStopProps(index === current && !disabled)}
              hitSlop={HIT_SLOP_VERTICAL}
              onPress={item.value === value ? undefined : () => select(index, item.value)}
              style={styles.segment}
            >
              {index > 0 && <Separator isVisible={index !== current && index - 1 !== current} />}
              <Text
                size={14}
                color={field.normal}
                numberOfLines={1}
                adjustsFontSizeToFit
                selectable={false}
                style={styles.label}
              >
                {item.label}
              </Text>
            </Pressable>
          ))}
        </View>
      </View>
    </GestureDetector>
  );
}

function Separator({ isVisible }: { isVisible: boolean }) {
  const { background } = useTheme().colors.segmentedControl.separator;
  const fade = useAnimatedStyle(() => ({
    opacity: withDelay(150, withTiming(isVisible ? 1 : 0, FADE)),
  }));
  return <Animated.View style={[styles.separator, { backgroundColor: background }, fade]} />;
}

const styles = StyleSheet.create({
  track: { height: 30, borderRadius: 6 },
  segments: { flex: 1, flexDirection: 'row' },
  pill: { position: 'absolute', top: 2, bottom: 2, borderRadius: 4 },
  segment: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
  },
  separator: { position: 'absolute', top: 7, bottom: 7, start: 0, width: 1 },
  label: { flexShrink: 1, paddingHorizontal: 6 },
});
