import { createContext, type PropsWithChildren, use, useState } from 'react';

type Row = { close: () => void };

function createRows() {
  let openRow: Row | undefined;
  let isSwiping = false;
  return {
    /** Closes the previously opened row, so that at most one is swiped open. */
    open(row: Row) {
      if (row !== openRow) openRow?.close();
      openRow = row;
    },
    reset() {
      openRow?.close();
      openRow = undefined;
    },
    isSwiping: () => isSwiping,
    startSwipe() {
      isSwiping = true;
    },
    /** Deferred, because releasing the mouse after a swipe also fires a click, which is ignored. */
    endSwipe() {
      setTimeout(() => {
        isSwiping = false;
      });
    },
  };
}

const SwipeGroupContext = createContext(createRows());

/** Shares the swipe state between the `SwipeRow`s of one list. */
export function SwipeGroup({ children }: PropsWithChildren) {
  const [rows] = useState(createRows);
  return <SwipeGroupContext value={rows}>{children}</SwipeGroupContext>;
}

export const useSwipeGroup = () => use(SwipeGroupContext);
