import { useEffect, useState } from 'react';
import type Animated from 'react-native-reanimated';
import { useAnimatedRef, useScrollOffset, useSharedValue } from 'react-native-reanimated';

/** A ref for a scroll view, and that view's offset as a value on the UI thread. */
export function useScrollTracking(initialOffset = 0) {
  const ref = useAnimatedRef<Animated.ScrollView>();
  // Reanimated warns about an empty ref, and a screen may mount its scroll view later.
  const [canScroll, setCanScroll] = useState(false);
  useEffect(
    () =>
      ref.observe((tag) => {
        setCanScroll(tag !== null);
        return undefined;
      }),
    [ref],
  );
  return { ref, offset: useScrollOffset(canScroll ? ref : null, useSharedValue(initialOffset)) };
}
