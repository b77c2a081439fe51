import { type ComponentType, type RefObject, useEffect } from 'react';
import { StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';

type CellProps = ViewProps & { index: number; ref: RefObject<View | null> };
export type CellFrame = ComponentType<CellProps> | undefined;

const SETTLE_MS = 200;

// One timer for all rows of a list: sorting lays out every row again, too slow during a scroll.
const timers = new WeakMap<HTMLElement, ReturnType<typeof setTimeout>>();

/**
 * FlashList recycles rows, so their DOM order differs from their visual order. Screen readers, the
 * Tab key and arrow keys follow the DOM order, so the rows are sorted once scrolling has stopped.
 */
export const ListCell: CellFrame = ({ index, ref, style, ...props }) => {
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new index means the row moved
  useEffect(() => {
    const list = (ref.current as HTMLElement | null)?.parentElement;
    if (!list) return;
    clearTimeout(timers.get(list));
    timers.set(
      list,
      setTimeout(() => sortByHeight(list), SETTLE_MS),
    );
  }, [index, ref]);
  // A held key scrolls without a pause, and would leave the list at the last row of the DOM.
  useEffect(() => {
    const cell = ref.current as HTMLElement | null;
    const sortBeforeMove = ({ key }: KeyboardEvent) => {
      if (/^(Tab|Arrow)/.test(key) && cell?.parentElement) sortByHeight(cell.parentElement);
    };
    cell?.addEventListener('keydown', sortBeforeMove);
    return () => cell?.removeEventListener('keydown', sortBeforeMove);
  }, [ref]);
  // FlashList ignores a height change of one pixel, so a row can overlap the separator above it.
  return <View ref={ref} style={[styles.cell, style, { zIndex: -index }]} {...props} />;
};

function sortByHeight(list: HTMLElement) {
  // Reads `style.top`, because positions can't be measured while the list is hidden.
  const topOf = (cell: Element) => Number.parseFloat((cell as HTMLElement).style.top);
  const cells = [...list.children];
  const sorted = cells.toSorted((a, b) => topOf(a) - topOf(b));
  if (sorted.every((cell, place) => cell === cells[place])) return;

  // Moving the focused row in the DOM would blur it, so the other rows are moved around it.
  const focused = sorted.findIndex((cell) => cell.contains(document.activeElement));
  list.prepend(...sorted.slice(0, Math.max(focused, 0)));
  list.append(...sorted.slice(focused + 1));
}

const styles = StyleSheet.create({
  // Halves the painting during a scroll. The margin leaves room for shadows and the focus ring.
  cell: { contain: 'content', overflowClipMargin: 8 } as ViewStyle,
});
