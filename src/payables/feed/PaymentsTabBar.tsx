import { useBottomTabBarHeight } from '@react-navigation/bottom-tabs';
import { useHeaderHeight } from '@react-navigation/elements';
import type { MaterialTopTabBarProps } from '@react-navigation/material-top-tabs';
import { createContext, type Ref, use, useImperativeHandle } from 'react';
import { ScrollView, type ScrollViewProps, StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { useTranslation } from '@/localisation/useTranslation';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { useScrollSync } from '@/ui/useScrollSync';
import { useDimensions } from '@/ui/window/useDimensions';

export const HEADER_TOTAL_HEIGHT = 100;

/** The scroll offset of the list in front, never negative. The header follows it. */
export const PaymentsOffset = createContext<SharedValue<number> | undefined>(undefined);

function usePaymentsOffset() {
  const offset = use(PaymentsOffset);
  if (!offset) throw new Error('Only the payments tab has a PaymentsOffset.');
  return offset;
}

/** The large title and the two tabs, which lie over the lists and scroll away with them. */
export function PaymentsTabBar({ state, descriptors, jumpTo }: MaterialTopTabBarProps) {
  const { t } = useTranslation();
  const { container, searchFilter, label } = useTheme().colors;
  const offset = usePaymentsOffset();
  const scrollAway = useAnimatedStyle(() => ({
    transform: [{ translateY: -Math.min(offset.get(), HEADER_TOTAL_HEIGHT) }],
  }));
  const unselected = { ...container.secondary, ...label.secondary };

  return (
    // The list also scrolls when it is dragged beside the title or the tabs.
    <Animated.View
      pointerEvents="box-none"
      style={[styles.header, { backgroundColor: container.primary.background }, scrollAway]}
    >
      <View pointerEvents="box-none" style={[styles.half, styles.title]}>
        <Text weight="bold" size={28} role="heading" numberOfLines={1}>
          {t('signed_in.tabbar.payments')}
        </Text>
      </View>
      <View role="tablist" pointerEvents="box-none" style={styles.half}>
        {state.routes.map(({ key }, index) => {
          const look = index === state.index ? searchFilter.selected : unselected;
          return (
            <PressableOpacity
              key={key}
              role="tab"
              aria-selected={index === state.index}
              hitSlop={4}
              onPress={() => jumpTo(key)}
              style={[styles.pill, { backgroundColor: look.background }]}
            >
              <Text size={14} color={look} centered>
                {descriptors[key]?.options.tabBarLabel as string}
              </Text>
            </PressableOpacity>
          );
        })}
      </View>
    </Animated.View>
  );
}

/** A list's content starts below the header, and is always tall enough to scroll it away. */
export function PaymentsScrollView({
  ref,
  contentContainerStyle,
  ...props
}: ScrollViewProps & { ref?: Ref<ScrollView> }) {
  const sync = useScrollSync(usePaymentsOffset(), HEADER_TOTAL_HEIGHT);
  const { ref: scrollView, onContentSizeChange } = sync;
  const visibleHeight = useDimensions().screen.height - useHeaderHeight() - useBottomTabBarHeight();
  useImperativeHandle(ref, () => scrollView.current as ScrollView, [scrollView]);

  return (
    <ScrollView
      scrollEventThrottle={16}
      {...props}
      ref={scrollView}
      onContentSizeChange={onContentSizeChange}
      scrollIndicatorInsets={{ top: HEADER_TOTAL_HEIGHT }}
      contentContainerStyle={[
        contentContainerStyle,
        { minHeight: visibleHeight + HEADER_TOTAL_HEIGHT, paddingTop: HEADER_TOTAL_HEIGHT },
      ]}
    />
  );
}

const styles = StyleSheet.create({
  header: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    zIndex: 1,
    height: HEADER_TOTAL_HEIGHT,
  },
  half: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 16 },
  // At the height of the other tabs' titles, so that it stays in place when the tab changes.
  title: { alignItems: 'flex-start' },
  pill: {
    height: 34,
    minWidth: 48,
    justifyContent: 'center',
    paddingHorizontal: 13,
    borderRadius: 20,
  },
});
