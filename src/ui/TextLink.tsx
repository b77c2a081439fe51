import { Pressable, type PressableProps, type StyleProp, type TextStyle } from 'react-native';
import { HIT_SLOP } from './hitSlop';
import { QuicksandMedium } from './Text';
import { useTheme } from './theme/useTheme';

type TextLinkProps = Omit<PressableProps, 'children' | 'style'> & {
  children: string;
  style?: StyleProp<TextStyle>;
};

/** A standalone text link with an enlarged touch area. */
export function TextLink({ children, style, ...props }: TextLinkProps) {
  const { foreground: color } = useTheme().colors.label.link;
  return (
    <Pressable role="link" hitSlop={HIT_SLOP} {...props}>
      {({ pressed }) => (
        <QuicksandMedium style={[{ color, opacity: pressed ? 0.6 : 1 }, style]}>
          {children}
        </QuicksandMedium>
      )}
    </Pressable>
  );
}
