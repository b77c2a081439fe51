/*
 * Fills a screen with the background of its variant and keeps the content clear of the bottom
 * inset. useScrollView chooses between a scrolling column of limited width and a plain view that
 * does not scroll. In both, style and the remaining view props go to the outer view and
 * contentContainerStyle to the inner one.
 */
import {
  type ScrollViewProps,
  type StyleProp,
  StyleSheet,
  View,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { KeyboardScrollView } from '@/platform/input/KeyboardScrollView';
import { useTheme } from './theme/useTheme';

export const PageVariant = { Primary: 0, Secondary: 1 } as const;
export type PageVariant = (typeof PageVariant)[keyof typeof PageVariant];

/** Limits the content's width: on a tablet, full-width fields and buttons are hard to use. */
export const PAGE_COLUMN = { width: '100%', maxWidth: 560, alignSelf: 'center' } as const;

/**
 * bounces and keyboardDismissMode matter only together with useScrollView; the other layout drops
 * them.
 */
type PageProps = ViewProps & {
  variant: PageVariant;
  useBottomPadding?: boolean;
  /** The content scrolls, and the focused field stays above the keyboard. */
  useScrollView?: boolean;
  contentContainerStyle?: StyleProp<ViewStyle>;
} & Pick<ScrollViewProps, 'bounces' | 'keyboardDismissMode'>;

export function Page({
  variant,
  useBottomPadding = true,
  useScrollView = false,
  bounces = false,
  keyboardDismissMode = 'none',
  contentContainerStyle,
  style,
  children,
  ...props
}: PageProps) {
  const { bottom } = useSafeAreaInsets();
  const { primary, secondary } = useTheme().colors.container;
  const { background } = variant === PageVariant.Primary ? primary : secondary;

  if (useScrollView) {
    // This padding is part of the scrolled content, so the content can pass through the inset
    // while it scrolls and still ends above it. An inset of 34 gives 34, none gives 16.
    const paddingBottom = useBottomPadding ? Math.max(bottom, 16) : 0;
    return (
      <View style={[styles.fill, { backgroundColor: background }, style]} {...props}>
        <KeyboardScrollView
          style={styles.fill}
          bounces={bounces}
          keyboardDismissMode={keyboardDismissMode}
          contentContainerStyle={[styles.column, { paddingBottom }, contentContainerStyle]}
        >
          {children}
        </KeyboardScrollView>
      </View>
    );
  }

  const outerPadding = useBottomPadding ? Math.max(bottom, 20) : 0;
  // Added to the outer padding only on a device without an inset: 0 gives 20 + 16 = 36, while an
  // inset of 34 gives just 34.
  const innerPadding = useBottomPadding && bottom === 0 ? 16 : 0;
  return (
    <View
      style={[styles.fill, { backgroundColor: background, paddingBottom: outerPadding }, style]}
      {...props}
    >
      <View style={[styles.fill, { paddingBottom: innerPadding }, contentContainerStyle]}>
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  column: { ...PAGE_COLUMN, flexGrow: 1 },
});
