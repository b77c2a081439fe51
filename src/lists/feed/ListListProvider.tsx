import { createContext, type PropsWithChildren, use, useState } from 'react';

type Row = { close: () => void };

function createRows() {
  let openRow: Row | undefined;
  let isSwiping = false;
  return {
    /** At most one row of a feed is open. */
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
    /** A mouse that lets go also clicks, which belongs to the swipe. */
    endSwipe() {
      setTimeout(() => {
        isSwiping = false;
      });
    },
  };
}

const ListListContext = createContext(createRows());

/** Lets the rows of one feed know of each other. */
export function ListListProvider({ children }: PropsWithChildren) {
  const [rows] = useState(createRows);
  return <ListListContext value={rows}>{children}</ListListContext>;
}

export const useListList = () => use(ListListContext);
