import { Pressable, StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { useTheme } from '../theme/useTheme';
import { useDirectionSign } from '../window/useDirectionSign';

export type SwitchProps = {
  value: boolean;
  onValueChange?: (value: boolean) => void;
  disabled?: boolean;
  'aria-label'?: string;
};

export function Switch({ value, onValueChange, disabled = false, ...props }: SwitchProps) {
  const { colors } = useTheme();
  const travel = 19 * useDirectionSign();
  const thumbStyle = useAnimatedStyle(() => ({
    transform: [{ translateX: withTiming(value ? travel : 0, { duration: 150 }) }],
  }));

  return (
    <Pressable
      role="switch"
      aria-checked={value}
      disabled={disabled}
      onPress={() => onValueChange?.(!value)}
      style={[
        styles.track,
        {
          backgroundColor: value ? colors.container.success.background : colors.border.primary,
        },
        disabled && styles.disabled,
      ]}
      {...props}
    >
      <Animated.View
        style={[styles.thumb, { backgroundColor: colors.container.white.background }, thumbStyle]}
      />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  track: { width: 51, height: 32, padding: 2, borderRadius: 16 },
  disabled: { opacity: 0.5 },
  thumb: { width: 28, height: 28, borderRadius: 14 },
});
