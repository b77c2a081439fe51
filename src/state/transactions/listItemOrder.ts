import { ListItemSortType, type SortingFieldSort } from '@/api/entities/enumerations';
import type { ListItemContainer } from '@/api/records/listItems';
import {
  getListItem,
  getListItemDates,
  isListItemWithSettle,
  type ListItemDates,
} from './listItemRecords';

export const compareDates = (a: Date, b: Date) => b.getTime() - a.getTime();

/** Newest date first; within a day, most recently created first. */
export const compareListItemDates = (a: ListItemDates, b: ListItemDates) =>
  compareDates(a.paidAt, b.paidAt) || compareDates(a.createdAt, b.createdAt);

export function getListItemValueBySortType(container: ListItemContainer, type: ListItemSortType) {
  const item = getListItem(container);
  switch (type) {
    case ListItemSortType.CreatedAt:
      return getListItemDates(container).createdAt;
    case ListItemSortType.PayedOn:
      return getListItemDates(container).paidAt;
    case ListItemSortType.Amount:
      return item.amount.fractional;
    case ListItemSortType.SettleCreatedAt:
      return isListItemWithSettle(item) ? new Date(item.settle.settle.created_at * 1000) : 0;
  }
}

/** Compares by each sort type in turn, until one differs. */
export const compareListItemByListItemTypes =
  (
    types: ListItemSortType[],
    order: SortingFieldSort,
    valueOfType: (container: ListItemContainer, type: ListItemSortType) => Date | number,
  ) =>
  (a: ListItemContainer, b: ListItemContainer) => {
    for (const type of types) {
      const difference = Number(valueOfType(a, type)) - Number(valueOfType(b, type));
      if (difference) return order === 'asc' ? difference : -difference;
    }
    return 0;
  };
