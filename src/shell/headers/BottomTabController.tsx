/*
 * Lays a large title over a tab's scrolling content and configures the small header that takes its
 * place. The content is rendered by `children`, which must attach the given `ref` and props to its
 * scroll view. The tracked offset becomes `y`, the distance scrolled from rest, and `y` drives
 * both the large title's movement and the small header's fade.
 */
import type { BottomTabNavigationOptions } from '@react-navigation/bottom-tabs';
import { type ReactNode, useLayoutEffect } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import Animated, {
  type AnimatedRef,
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
} from 'react-native-reanimated';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { useScrollTracking } from '@/ui/useScrollTracking';
import { Header } from './Header';

const BOTTOM_TAB_HEADER_LARGE_SIZE = 38;

// contentInset works only on iOS. Elsewhere padding keeps the first rows below the header.
const HAS_CONTENT_INSETS = Platform.OS === 'ios';

type BottomTabControllerProps = {
  navigation: { setOptions: (options: BottomTabNavigationOptions) => void };
  title: string;
  backgroundColor?: string;
  /** Shown beside the large title, and in the small header once the title has scrolled away. */
  headerRight?: (place: { area: 'small' | 'large' }) => ReactNode;
  extraHeaderComponent?: ReactNode;
  /**
   * Has to equal the height at which `extraHeaderComponent` is drawn. It is not measured, and both
   * the header block and the space above the content are computed from it.
   */
  extraHeaderComponentHeight?: number;
  children: (controls: ScrollControls) => ReactNode;
};

/** Props to pass to the screen's list or scroll view. */
type ScrollControls = {
  ref: AnimatedRef<Animated.ScrollView>;
  y: Readonly<SharedValue<number>>;
  refreshProps: { progressViewOffset: number };
  componentProps: ReturnType<typeof propsFor>;
};

/** Gives a tab a large title that scrolls away while a small header with that title fades in. */
export function BottomTabController({
  navigation,
  title,
  backgroundColor,
  headerRight,
  extraHeaderComponent,
  extraHeaderComponentHeight = 0,
  children,
}: BottomTabControllerProps) {
  const { container } = useTheme().colors;
  const background = backgroundColor ?? container.secondary.background;
  const size = BOTTOM_TAB_HEADER_LARGE_SIZE + extraHeaderComponentHeight;
  // The offset at rest. With a content inset of 38 a list at its top reports -38, and with padding
  // it reports 0.
  const top = HAS_CONTENT_INSETS ? -size : 0;

  const { ref, offset } = useScrollTracking(top);
  // Makes the rest position 0 on each platform: on iOS, -38 - (-38) = 0.
  const y = useDerivedValue(() => offset.get() - top);
  // Moves the title up with the content, but no further than its own height, and not down when the
  // list is pulled. With a size of 38, `y` of 20 gives -20, 100 gives -38 and -30 gives 0.
  const scrollAway = useAnimatedStyle(() => ({
    transform: [{ translateY: -Math.min(Math.max(y.get(), 0), size) }],
  }));

  // A layout effect sets the header before the screen is painted. The shared value `y` keeps its
  // identity, so scrolling does not set the options again, but an inline `headerRight` does so
  // after each render.
  useLayoutEffect(() => {
    navigation.setOptions({
      title,
      headerShown: true,
      header: (props) => <Header {...props} backgroundColor={background} translationY={y} />,
      headerRight: () => <View style={styles.small}>{headerRight?.({ area: 'small' })}</View>,
    });
  }, [navigation, title, background, y, headerRight]);

  // The large header lies above the content, and `box-none` lets touches beside its controls reach
  // the list underneath.
  return (
    <View style={[styles.screen, { backgroundColor: background }]}>
      <Animated.View pointerEvents="box-none" style={[styles.large, { height: size }, scrollAway]}>
        <View pointerEvents="box-none" style={styles.row}>
          <Text weight="bold" size={28} role="heading" style={styles.title}>
            {title}
          </Text>
          {headerRight?.({ area: 'large' })}
        </View>
        {extraHeaderComponent}
      </Animated.View>
      {children({
        ref,
        y,
        refreshProps: { progressViewOffset: size },
        componentProps: propsFor(size),
      })}
    </View>
  );
}

/**
 * The room for the header comes from either the inset or the padding. Applying both on iOS would
 * leave a gap of twice the size.
 */
const propsFor = (size: number) => ({
  scrollIndicatorInsets: { top: size, right: 0 },
  contentContainerStyle: { paddingTop: HAS_CONTENT_INSETS ? 0 : size },
  contentInset: { top: size },
  contentOffset: { x: 0, y: -size },
  progressViewOffset: size,
  scrollEventThrottle: 16,
});

const styles = StyleSheet.create({
  screen: { flex: 1 },
  large: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 1 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
  },
  title: { includeFontPadding: false },
  small: { paddingHorizontal: 16 },
});
