/*
 * Connects a screen's scroll offset to the title in its navigation header. The offset lives in a
 * shared value that `children` writes and `FadingTitle` reads, which links the two although the
 * navigator renders the header outside this component.
 */
import type { HeaderTitleProps } from '@react-navigation/elements';
import { type ReactNode, useLayoutEffect } from 'react';
import Animated, {
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated';
import type { ScreenProps } from '../routing/screenParams';
import { HeaderTitle } from './headerTitles';

type ListHeaderControllerProps = {
  navigation: Pick<ScreenProps<'List'>['navigation'], 'setOptions'>;
  title: string;
  /** Renders the screen, which must write its scroll offset to `translationY`. */
  children: (controls: { translationY: SharedValue<number> }) => ReactNode;
};

/** Shows the title of a screen in its header once the screen's own title has scrolled away. */
export function ListHeaderController({ navigation, title, children }: ListHeaderControllerProps) {
  // Starts at 0, so the header title is invisible until the screen reports scrolling.
  const translationY = useSharedValue(0);

  // Runs before paint, and again only when one of the listed values changes, not while scrolling.
  useLayoutEffect(() => {
    navigation.setOptions({
      title,
      headerShown: true,
      headerShadowVisible: false,
      headerTitle: (props) => <FadingTitle translationY={translationY} {...props} />,
    });
  }, [navigation, title, translationY]);

  return children({ translationY });
}

type FadingTitleProps = HeaderTitleProps & { translationY: SharedValue<number> };

function FadingTitle({ translationY, children }: FadingTitleProps) {
  // The title is hidden up to an offset of 110, half visible at 120 and opaque from 130.
  const fade = useAnimatedStyle(() => ({
    opacity: interpolate(translationY.get(), [110, 130], [0, 1], Extrapolation.CLAMP),
  }));
  return (
    <Animated.View style={fade}>
      <HeaderTitle>{children}</HeaderTitle>
    </Animated.View>
  );
}
