/*
 * Draws the standard navigation header inside a view whose fade follows the scroll offset. The
 * offset is a shared value read in an animated style, so the fade advances without rendering the
 * header again.
 */
import type { BottomTabHeaderProps } from '@react-navigation/bottom-tabs';
import { getHeaderTitle, Header as StandardHeader } from '@react-navigation/elements';
import Animated, {
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
} from 'react-native-reanimated';
import { useTheme } from '@/ui/theme/useTheme';
import { fadeStyle } from './fadeStyle';
import { HeaderTitle } from './headerTitles';

type HeaderProps = Pick<BottomTabHeaderProps, 'layout' | 'route' | 'options'> & {
  backgroundColor: string;
  /** The screen's scroll offset. */
  translationY: SharedValue<number>;
};

/** A header that fades in when the content scrolls under it. */
export function Header({ layout, route, options, backgroundColor, translationY }: HeaderProps) {
  const { colors } = useTheme();
  // Clamping keeps the value within 0 and 1: an offset of 15 or less gives 0, 20 gives 0.5, and 25
  // or more gives 1.
  const fade = useAnimatedStyle(() =>
    fadeStyle(interpolate(translationY.get(), [15, 25], [0, 1], Extrapolation.CLAMP)),
  );
  // The outer view does not fade, so the screen's own background fills the header area while the
  // inner one is transparent.
  return (
    <Animated.View style={{ backgroundColor }}>
      <Animated.View style={[{ backgroundColor: colors.container.secondary.background }, fade]}>
        <StandardHeader
          {...options}
          headerStyle={undefined}
          layout={layout}
          title={getHeaderTitle(options, route.name)}
          headerTitle={({ children }) => <HeaderTitle>{children}</HeaderTitle>}
        />
      </Animated.View>
    </Animated.View>
  );
}
