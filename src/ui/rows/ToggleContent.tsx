/*
 * Shows a title with an info icon and, below it, a text that slides open and shut on press. The
 * text is laid out at full size even while shut, and its measured height is what the animation
 * runs to.
 */
import { useState } from 'react';
import { PixelRatio, Pressable, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { Icon } from '../Icon';
import { useTheme } from '../theme/useTheme';
import { InsetGroupedListSectionExcerpt } from './InsetGroupedList';

/** A title that expands its explanation when pressed. */
export function ToggleContent({ title, children }: { title: string; children: string }) {
  const { colors } = useTheme();
  const [isOpen, setIsOpen] = useState(false);
  // Filled by `onLayout` below, which fires again when the text wraps differently, so an open text
  // follows its new height.
  const [contentHeight, setContentHeight] = useState(0);
  const unfold = useAnimatedStyle(() => ({
    height: withTiming(isOpen ? contentHeight : 0, { duration: 350 }),
  }));

  return (
    <Pressable role="button" aria-expanded={isOpen} onPress={() => setIsOpen(!isOpen)}>
      <View style={styles.title}>
        <InsetGroupedListSectionExcerpt>{title}</InsetGroupedListSectionExcerpt>
        <View style={styles.icon}>
          <Icon name="info" size={ICON_SIZE} color={colors.container.highlight.background} />
        </View>
      </View>
      <Animated.View style={[styles.holder, unfold]} aria-hidden={!isOpen}>
        <View
          style={styles.content}
          onLayout={({ nativeEvent }) => setContentHeight(nativeEvent.layout.height)}
        >
          <InsetGroupedListSectionExcerpt>{children}</InsetGroupedListSectionExcerpt>
        </View>
      </Animated.View>
    </Pressable>
  );
}

/**
 * With a font scale of 1.5 the icon is 24 wide and the title keeps 36 free at its end.
 */
const ICON_SIZE = 16 * PixelRatio.getFontScale();

/**
 * `content` is absolute so that a holder of height 0 does not shrink it and `onLayout` reports its
 * natural height. The holder clips the rest.
 */
const styles = StyleSheet.create({
  title: { minHeight: ICON_SIZE, paddingEnd: ICON_SIZE * 1.5 },
  icon: { position: 'absolute', top: 0, end: 0 },
  holder: { overflow: 'hidden' },
  content: { position: 'absolute', top: 0, start: 0, width: '100%' },
});
