import {
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native';
import { Icon, type IconName } from '../Icon';
import { SHADOW } from '../theme/shadow';

type FabProps = Omit<PressableProps, 'children' | 'style'> & {
  icon: IconName;
  size: number;
  iconSize: number;
  color: string;
  tintColor: string;
  shadow?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** A round floating action button. It has no text, so give it an `aria-label`. */
export const Fab = ({
  icon,
  size,
  iconSize,
  color,
  tintColor,
  shadow = false,
  style,
  ...props
}: FabProps) => (
  <Pressable
    role="button"
    style={({ pressed }) => [
      styles.button,
      { width: size, height: size, borderRadius: size / 2, backgroundColor: color },
      shadow && SHADOW,
      pressed && styles.pressed,
      style,
    ]}
    {...props}
  >
    <Icon name={icon} size={iconSize} color={tintColor} />
  </Pressable>
);

const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
});
