import type { ListItemContainer } from '@/api/records/listItems';
import { getListItem, getListItemDay } from './listItemRecords';

/** The latest day first; within a day, the most recently created first. */
export const sortListItems = (containers: ListItemContainer[]) =>
  containers
    .map((container) => {
      // Read once per item, and without parsing dates: a list can hold thousands.
      const item = getListItem(container);
      return { container, day: getListItemDay(item), createdAt: item.created_at };
    })
    .sort((a, b) => (a.day === b.day ? b.createdAt - a.createdAt : a.day < b.day ? 1 : -1))
    .map(({ container }) => container);
