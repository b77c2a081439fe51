import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { HIT_SLOP } from '../hitSlop';
import { Icon } from '../Icon';
import { PressableOpacity } from '../PressableOpacity';

type CloseBadgeProps = ComponentProps<typeof PressableOpacity> & {
  size: number;
  colors: { background: string; foreground: string };
};

/** A small round button with a cross. */
export const CloseBadge = ({ size, colors, style, ...props }: CloseBadgeProps) => (
  <PressableOpacity
    hitSlop={HIT_SLOP}
    style={[styles.badge, { width: size, height: size, backgroundColor: colors.background }, style]}
    {...props}
  >
    <Icon name="close" size={12} strokeWidth={3} color={colors.foreground} />
  </PressableOpacity>
);

const styles = StyleSheet.create({
  badge: { alignItems: 'center', justifyContent: 'center', borderRadius: '50%' },
});
