import { type ComponentType, type RefObject, useEffect } from 'react';
import { View, type ViewProps } from 'react-native';

type CellProps = ViewProps & { index: number; ref: RefObject<View | null> };
export type CellFrame = ComponentType<CellProps> | undefined;

const SETTLE_MS = 200;

/**
 * A long list shows the rows that have scrolled away once more, at another height. Screen readers
 * and the tab key follow the order of the page, so once the list has come to rest it is put right.
 */
export const ListCell: CellFrame = ({ index, ref, ...props }) => {
  // biome-ignore lint/correctness/useExhaustiveDependencies: a row with another index has moved
  useEffect(() => {
    const timer = setTimeout(() => {
      const cell = ref.current as HTMLElement | null;
      if (cell?.parentElement) sortByHeight(cell.parentElement);
    }, SETTLE_MS);
    return () => clearTimeout(timer);
  }, [index, ref]);
  return <View ref={ref} {...props} />;
};

function sortByHeight(list: HTMLElement) {
  // The list may be hidden, when nothing has a measurable place.
  const topOf = (cell: Element) => Number.parseFloat((cell as HTMLElement).style.top);
  const cells = [...list.children];
  const sorted = cells.toSorted((a, b) => topOf(a) - topOf(b));
  if (sorted.every((cell, place) => cell === cells[place])) return;

  // It would lose the focus by being moved, so the others move around it.
  const focused = sorted.findIndex((cell) => cell.contains(document.activeElement));
  list.prepend(...sorted.slice(0, Math.max(focused, 0)));
  list.append(...sorted.slice(focused + 1));
}
