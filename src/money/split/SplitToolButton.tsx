import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { HIT_SLOP_VERTICAL } from '@/ui/hitSlop';
import { Icon, type IconName } from '@/ui/Icon';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { MULTIPLIER_BOX } from './MultiplierButton';

type SplitToolButtonProps = Omit<ComponentProps<typeof PressableOpacity>, 'children'> & {
  icon?: IconName;
  endIcon?: IconName;
  children?: string;
};

/** A button in the toolbar above the rows of a split. Without a text, give it an `aria-label`. */
export function SplitToolButton({
  icon,
  endIcon,
  style,
  children,
  ...props
}: SplitToolButtonProps) {
  const { field, label } = useTheme().colors;
  return (
    <PressableOpacity
      hitSlop={HIT_SLOP_VERTICAL}
      style={[styles.button, { backgroundColor: field.normal.background }, style]}
      {...props}
    >
      {icon && <Icon name={icon} size={16} color={label.highlight.foreground} />}
      {children && (
        <Text size={14} numberOfLines={1} adjustsFontSizeToFit style={styles.label}>
          {children}
        </Text>
      )}
      {endIcon && <Icon name={endIcon} size={14} color={label.secondary.foreground} />}
    </PressableOpacity>
  );
}

const { width: minWidth, height, borderRadius } = MULTIPLIER_BOX;

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    flexShrink: 1,
    gap: 6,
    minWidth,
    height,
    paddingHorizontal: 8,
    borderRadius,
  },
  label: { flexShrink: 1 },
});
