import type { MaterialTopTabBarProps } from '@react-navigation/material-top-tabs';
import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import type { List } from '@/api/records/lists';
import type { ListMember } from '@/api/records/members';
import { useIsRightToLeft } from '@/platform/device/layoutDirection';
import { TabItems } from '@/shell/routing/routes';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { useListTab } from '../parts/ListTabContext';
import { LIST_TABS_HEIGHT } from '../parts/listLayout';
import { ListInfo } from './ListInfo';
import { TAB_GAP, TabBarListIndicator } from './TabBarListIndicator';

type TabBarListProps = MaterialTopTabBarProps & { list: List; member?: ListMember };

/** The header and the row of tabs. Both slide up over the pages until only the row is left. */
export function TabBarList({
  list,
  member,
  state,
  descriptors,
  position,
  jumpTo,
}: TabBarListProps) {
  const { container, border, tab } = useTheme().colors;
  const { translationY } = useListTab();
  const [widths, setWidths] = useState<Record<string, number>>({});
  const slide = useAnimatedStyle(() => ({
    transform: [{ translateY: -translationY.get() }],
  }));
  const row = useRowScroll(state.index, state.routes.length);
  const labelOf = (key: string) => descriptors[key]?.options.tabBarLabel as string;
  const hasOpenCommitments =
    member !== undefined && member.commitments_to_pay + member.commitments_to_receive > 0;

  return (
    <Animated.View
      style={[styles.layer, { backgroundColor: container.secondary.background }, slide]}
    >
      <ListInfo list={list} />
      <ScrollView
        ref={row}
        horizontal
        showsHorizontalScrollIndicator={false}
        alwaysBounceHorizontal={false}
        scrollsToTop={false}
        style={[styles.row, { borderColor: border.primary }]}
        contentContainerStyle={styles.rowContent}
      >
        <View role="tablist" style={styles.tabs}>
          {state.routes.map(({ key, name }, index) => (
            <PressableOpacity
              key={key}
              role="tab"
              aria-label={labelOf(key)}
              aria-selected={index === state.index}
              onPress={() => jumpTo(key)}
              onLayout={({ nativeEvent: { layout } }) =>
                setWidths((known) => ({ ...known, [key]: layout.width }))
              }
              style={styles.tab}
            >
              <Text weight={index === state.index ? 'bold' : 'medium'} lineHeight={20}>
                {labelOf(key)}
              </Text>
              {/* Keeps the room of the bold label, or the other tabs would move at every press. */}
              <Text aria-hidden weight="bold" style={styles.room}>
                {labelOf(key)}
              </Text>
              {name === TabItems.Settlements && hasOpenCommitments && (
                <View style={[styles.badge, { backgroundColor: tab.badge.background }]} />
              )}
            </PressableOpacity>
          ))}
          <TabBarListIndicator
            position={position}
            widths={state.routes.map(({ key }) => widths[key] ?? 0)}
          />
        </View>
      </ScrollView>
    </Animated.View>
  );
}

/** Brings the first or last tab into view when it is selected and the labels don't all fit. */
function useRowScroll(index: number, count: number) {
  const row = useRef<ScrollView>(null);
  const isRightToLeft = useIsRightToLeft();
  useEffect(() => {
    // The platforms disagree about scroll offsets in RTL layouts, and the Arabic labels are short.
    if (isRightToLeft) return;
    if (index === 0) row.current?.scrollTo({ x: 0 });
    if (index === count - 1) row.current?.scrollToEnd();
  }, [index, count, isRightToLeft]);
  return row;
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 1 },
  row: {
    height: LIST_TABS_HEIGHT,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  rowContent: { paddingHorizontal: 16 },
  tabs: { flexDirection: 'row', gap: TAB_GAP },
  tab: { justifyContent: 'center' },
  room: { height: 0, opacity: 0 },
  badge: { position: 'absolute', top: 12, end: -7, width: 6, height: 6, borderRadius: 3 },
});
