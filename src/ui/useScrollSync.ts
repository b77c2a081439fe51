import { useIsFocused } from '@react-navigation/native';
import { useRef } from 'react';
import { clamp, type SharedValue, scrollTo, useAnimatedReaction } from 'react-native-reanimated';
import { useScrollTracking } from './useScrollTracking';

/**
 * Keeps a tab's scroll view and the collapsing header in step, on the UI thread: the tab in front
 * moves the header, and the header moves the other tabs. Returns props for the scroll view.
 */
export function useScrollSync(translationY: SharedValue<number>, headerSize: number) {
  const isFocused = useIsFocused();
  const { ref, offset } = useScrollTracking();
  const hasContent = useRef(false);

  useAnimatedReaction(
    () => clamp(offset.get(), 0, headerSize),
    (y, previous) => {
      if (isFocused && previous !== null && y !== previous) translationY.set(y);
    },
  );

  useAnimatedReaction(
    () => translationY.get(),
    (collapsed, previous) => {
      if (isFocused || previous === null || collapsed === previous) return;
      // Under a fully collapsed header, a tab that was scrolled further keeps its place.
      if (Math.min(collapsed, offset.get()) < headerSize) scrollTo(ref, 0, collapsed, false);
    },
  );

  // A tab is mounted when it is first shown, and the header may be collapsed by then.
  function catchUp() {
    if (hasContent.current) return;
    hasContent.current = true;
    ref.current?.scrollTo({ y: translationY.get(), animated: false });
  }

  return { ref, onContentSizeChange: catchUp };
}
