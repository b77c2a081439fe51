import { type ReactNode, useRef, useState } from 'react';
import { View } from 'react-native';
import ReanimatedSwipeable, {
  type SwipeableMethods,
} from 'react-native-gesture-handler/ReanimatedSwipeable';
import { actionsWidth, ListListCellActions } from './ListListCellActions';
import type { ListListMode } from './ListListMode';
import { useListList } from './ListListProvider';

/** A critically damped spring, so the row doesn't bounce. */
const SNAP = { mass: 1, stiffness: 400, damping: 40 };

export type SwipeHandlers = {
  onPressMore: (listId: string, listName: string) => void;
  onPressArchive: (listId: string) => void;
};

type ListListCellSwiperProps = SwipeHandlers & {
  totalWidth: number;
  mode: ListListMode;
  listId: string;
  listName: string;
  children: ReactNode;
};

/** Makes a feed row swipeable: swiping left reveals its action buttons. */
export function ListListCellSwiper({
  totalWidth,
  mode,
  listId,
  listName,
  onPressMore,
  onPressArchive,
  children,
}: ListListCellSwiperProps) {
  const rows = useListList();
  const row = useRef<SwipeableMethods>(null);
  const [isOpen, setIsOpen] = useState(false);
  // Most rows are only scrolled past, and the animated buttons would slow that down.
  const [hasButtons, setHasButtons] = useState(false);

  return (
    <ReanimatedSwipeable
      ref={row}
      rightThreshold={0}
      overshootFriction={1.2}
      animationOptions={SNAP}
      enableTrackpadTwoFingerGesture
      // In either direction: a drag that starts to the right can end on the left.
      onSwipeableOpenStartDrag={() => {
        rows.startSwipe();
        setHasButtons(true);
      }}
      onSwipeableWillOpen={() => {
        rows.endSwipe();
        // A quick flick can open the row without reporting a drag.
        setHasButtons(true);
        setIsOpen(true);
        if (row.current) rows.open(row.current);
      }}
      onSwipeableWillClose={() => {
        rows.endSwipe();
        setIsOpen(false);
      }}
      renderRightActions={(_progress, translation) => (
        // The swipeable measures this width as the drag starts, before the buttons are mounted.
        <View style={{ width: actionsWidth(totalWidth) }}>
          {hasButtons && (
            <ListListCellActions
              totalWidth={totalWidth}
              mode={mode}
              dragAnimatedValue={translation}
              isOpen={isOpen}
              onPressMore={() => onPressMore(listId, listName)}
              onPressArchive={() => onPressArchive(listId)}
            />
          )}
        </View>
      )}
    >
      {children}
    </ReanimatedSwipeable>
  );
}
