import { type PressableProps, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Icon, type IconName } from '../Icon';
import { PressableOpacity } from '../PressableOpacity';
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
  <PressableOpacity
    style={[
      styles.button,
      { width: size, height: size, borderRadius: size / 2, backgroundColor: color },
      shadow && SHADOW,
      style,
    ]}
    {...props}
  >
    <Icon name={icon} size={iconSize} color={tintColor} />
  </PressableOpacity>
);

const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center' },
});
