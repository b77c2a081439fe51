import type { Ref } from 'react';
import { StyleSheet, type View } from 'react-native';
import { useLock } from '@/state/useLock';
import { HIT_SLOP_VERTICAL } from '@/ui/hitSlop';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

export const MULTIPLIER_BOX = { width: 42, height: 36, borderRadius: 6 };

type MultiplierButtonProps = {
  ref?: Ref<View>;
  /** Whose share it is, for screen readers. */
  name: string;
  label: string;
  isActive: boolean;
  size?: number;
  onPress: () => void;
};

/** The box that shows a member's factor or percentage. */
export function MultiplierButton({
  ref,
  name,
  label,
  isActive,
  size = 14,
  onPress,
}: MultiplierButtonProps) {
  const { background } = useTheme().colors.field.normal;
  // Half a second, because the second press of a double-click would turn "1x" back into "0x".
  const press = useLock(async () => onPress(), 500);
  return (
    <PressableOpacity
      ref={ref}
      aria-label={`${name}, ${label}`}
      hitSlop={HIT_SLOP_VERTICAL}
      onPress={press}
      style={[styles.box, { backgroundColor: background }]}
    >
      <Text size={size} color={isActive ? 'primary' : 'secondary'} numberOfLines={1}>
        {label}
      </Text>
    </PressableOpacity>
  );
}

const styles = StyleSheet.create({
  box: { ...MULTIPLIER_BOX, alignItems: 'center', justifyContent: 'center' },
});
