import type { ListItemContainer } from '@/api/records/listItems';
import {
  getListItem,
  getListItemDay,
  isBrokenOffTransfer,
  isListItemWithSettle,
} from './listItemRecords';

export const ListItemSectionType = {
  /** A settlement. */
  Heading1: 0,
  /** A day. */
  Heading2: 1,
  Container: 2,
} as const;

/** Headings take their key from the item below them, so that they keep it when rows above are added. */
type ListItemSectionRow = { key: string } & (
  | {
      type: typeof ListItemSectionType.Heading1;
      section: { date: string; dailyNumber: number };
    }
  | { type: typeof ListItemSectionType.Heading2; section: { date: string } }
  | { type: typeof ListItemSectionType.Container; container: ListItemContainer }
);

export type ListItemSections = {
  items: ListItemSectionRow[];
  /** The indices of the settlement headings in `items`. */
  indices1: number[];
  /** The indices of the day headings. */
  indices2: number[];
};

/**
 * Inserts a heading before each settlement and each day, and leaves out transfers that were broken off.
 * The items must be sorted already.
 */
export function transformListItemContainersToListItemSections(
  containers: ListItemContainer[],
): ListItemSections {
  const items: ListItemSectionRow[] = [];
  const indices1: number[] = [];
  const indices2: number[] = [];
  let previous: { settleId: string | null; date: string } | undefined;
  for (const container of containers) {
    if (isBrokenOffTransfer(container)) continue;
    const item = getListItem(container);
    const date = getListItemDay(item);

    const startsSettlement = isListItemWithSettle(item) && item.settle_id !== previous?.settleId;
    if (startsSettlement) {
      const name = item.settle.settle.unique_name_attributes;
      indices1.push(items.length);
      items.push({
        key: `settlement ${item.id}`,
        type: ListItemSectionType.Heading1,
        section: { date: name?.date ?? '', dailyNumber: name?.daily_number ?? 0 },
      });
    }
    if (startsSettlement || date !== previous?.date) {
      indices2.push(items.length);
      items.push({ key: `day ${item.id}`, type: ListItemSectionType.Heading2, section: { date } });
    }
    items.push({ key: item.id, type: ListItemSectionType.Container, container });
    previous = { settleId: item.settle_id, date };
  }
  return { items, indices1, indices2 };
}
