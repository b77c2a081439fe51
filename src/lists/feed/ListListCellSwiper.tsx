import type { ReactNode } from 'react';
import { View } from 'react-native';
import { SwipeRow } from '@/ui/rows/SwipeRow';
import { actionsWidth, ListListCellActions } from './ListListCellActions';
import type { ListListMode } from './ListListMode';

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

/** Makes a feed row swipeable: swiping reveals its action buttons. */
export function ListListCellSwiper({
  totalWidth,
  mode,
  listId,
  listName,
  onPressMore,
  onPressArchive,
  children,
}: ListListCellSwiperProps) {
  return (
    <SwipeRow
      renderActions={({ revealed, isOpen, wasSwiped }) => (
        // The row measures this width before the buttons are mounted.
        <View style={{ width: actionsWidth(totalWidth) }}>
          {/* Most rows are only scrolled past, and the animated buttons would slow that down. */}
          {wasSwiped && (
            <ListListCellActions
              totalWidth={totalWidth}
              mode={mode}
              dragAnimatedValue={revealed}
              isOpen={isOpen}
              onPressMore={() => onPressMore(listId, listName)}
              onPressArchive={() => onPressArchive(listId)}
            />
          )}
        </View>
      )}
    >
      {children}
    </SwipeRow>
  );
}
