import type { Ref } from 'react';
import type { PressableProps, StyleProp, View, ViewStyle } from 'react-native';
import { Pressable } from '@/platform/input/Pressable';

type PressableOpacityProps = Omit<PressableProps, 'style'> & {
  ref?: Ref<View>;
  pressedOpacity?: number;
  style?: StyleProp<ViewStyle>;
};

/** A button that dims while it is pressed. It has no layout or colours of its own. */
export function PressableOpacity({ pressedOpacity = 0.6, style, ...props }: PressableOpacityProps) {
  return (
    <Pressable
      role="button"
      style={({ pressed }) => [style, pressed && { opacity: pressedOpacity }]}
      {...props}
    />
  );
}
