import { type ReactNode, useRef, useState } from 'react';
import ReanimatedSwipeable, {
  type SwipeableMethods,
} from 'react-native-gesture-handler/ReanimatedSwipeable';
import { ListListCellActions } from './ListListCellActions';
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

  return (
    <ReanimatedSwipeable
      ref={row}
      rightThreshold={0}
      overshootFriction={1.2}
      animationOptions={SNAP}
      enableTrackpadTwoFingerGesture
      onSwipeableOpenStartDrag={rows.startSwipe}
      onSwipeableWillOpen={() => {
        rows.endSwipe();
        setIsOpen(true);
        if (row.current) rows.open(row.current);
      }}
      onSwipeableWillClose={() => {
        rows.endSwipe();
        setIsOpen(false);
      }}
      renderRightActions={(_progress, translation) => (
        <ListListCellActions
          totalWidth={totalWidth}
          mode={mode}
          dragAnimatedValue={translation}
          isOpen={isOpen}
          onPressMore={() => onPressMore(listId, listName)}
          onPressArchive={() => onPressArchive(listId)}
        />
      )}
    >
      {children}
    </ReanimatedSwipeable>
  );
}
