import type { ReactNode } from 'react';
import { Platform, type PressableProps, StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/input/Pressable';
import { HIT_SLOP } from '@/ui/hitSlop';
import { Icon, type IconName } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

/** The bar above the keyboard. */
export function InputAccessoryView({ left, right }: { left?: ReactNode; right?: ReactNode }) {
  const { background, border } = useTheme().colors.accessory.normal;
  return (
    <View style={[styles.bar, { backgroundColor: background, borderColor: border }]}>
      <View style={styles.end}>{left}</View>
      <View style={styles.end}>{right}</View>
    </View>
  );
}

type ButtonProps = Omit<PressableProps, 'children'>;

export function InputAccessoryLabelView({
  children,
  ...props
}: ButtonProps & { children: ReactNode }) {
  return (
    <AccessoryButton {...props}>
      {(color) => (
        <Text weight="bold" size={14} color={color}>
          {children}
        </Text>
      )}
    </AccessoryButton>
  );
}

/** An icon button. It has no text, so give it an `aria-label`. */
export function InputAccessoryArrowView({ icon, ...props }: ButtonProps & { icon: IconName }) {
  return (
    <AccessoryButton {...props}>
      {(color) => <Icon name={icon} size={32} color={color.foreground} />}
    </AccessoryButton>
  );
}

function AccessoryButton({
  children,
  ...props
}: ButtonProps & { children: (color: { foreground: string }) => ReactNode }) {
  const { normal, pressed, disabled } = useTheme().colors.accessory;
  return (
    <Pressable role="button" hitSlop={HIT_SLOP} {...props}>
      {(press) => {
        if (props.disabled) return children(disabled);
        return children(press.pressed ? pressed : normal);
      }}
    </Pressable>
  );
}

const BORDER = Platform.OS === 'ios' ? StyleSheet.hairlineWidth : 0;

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    width: '100%',
    height: 40,
    paddingHorizontal: 20,
    borderTopWidth: BORDER,
    borderBottomWidth: BORDER,
  },
  end: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
