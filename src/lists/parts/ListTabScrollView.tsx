import { useHeaderHeight } from '@react-navigation/elements';
import { type Ref, useImperativeHandle } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useScrollSync } from '@/ui/useScrollSync';
import { safeAreaBottomOffset } from '@/ui/window/safeAreaOffsets';
import { useDimensions } from '@/ui/window/useDimensions';
import { useListTab } from './ListTabContext';
import { LIST_HEADER_SIZE, LIST_TABS_HEIGHT } from './listLayout';

/**
 * The `renderScrollComponent` of a list in a tab of the list screen. Its content starts below the
 * collapsing header, and is always tall enough to scroll that header away.
 */
export function ListTabScrollView({
  ref,
  contentContainerStyle,
  ...props
}: ScrollViewProps & { ref?: Ref<ScrollView> }) {
  const { translationY } = useListTab();
  const { ref: scrollView, onContentSizeChange } = useScrollSync(translationY, LIST_HEADER_SIZE);
  const bottom = safeAreaBottomOffset(useSafeAreaInsets());
  const visibleHeight = useDimensions().screen.height - useHeaderHeight() - LIST_TABS_HEIGHT;
  useImperativeHandle(ref, () => scrollView.current as ScrollView, [scrollView]);

  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={16}
      {...props}
      ref={scrollView}
      onContentSizeChange={onContentSizeChange}
      scrollIndicatorInsets={{ top: LIST_HEADER_SIZE, bottom }}
      contentContainerStyle={[
        contentContainerStyle,
        {
          minHeight: visibleHeight + LIST_HEADER_SIZE,
          paddingTop: LIST_HEADER_SIZE,
          paddingBottom: bottom,
        },
      ]}
    />
  );
}
