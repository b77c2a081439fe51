import { makeExpense } from '@server/store/records';
import { ListItemSortType } from '@/api/entities/enumerations';
import { compareListItemByListItemTypes, getListItemValueBySortType } from './listItemOrder';
import { getListItem } from './listItemRecords';

const settle = {
  settle: {
    id: 's',
    list_id: 'trip',
    list_name: 'Trip',
    created_at: 1,
    unique_name_attributes: { date: '2024-05-04', daily_number: 1 },
  },
};

test.each([
  [
    'by date, then by creation time',
    [ListItemSortType.PayedOn, ListItemSortType.CreatedAt],
    'desc',
    'cba',
  ],
  ['by creation time', [ListItemSortType.CreatedAt], 'asc', 'cab'],
  ['with the settled ones first', [ListItemSortType.SettleCreatedAt], 'desc', 'bac'],
  ['in their original order without a sort type', [], 'asc', 'acb'],
] as const)('items are sorted %s', (_, types, order, expected) => {
  const items = [
    makeExpense({ id: 'a', payed_on: '2024-05-01', created_at: 2 }),
    makeExpense({ id: 'c', payed_on: '2024-05-02', created_at: 1 }),
    makeExpense({ id: 'b', payed_on: '2024-05-01', created_at: 3, settle_id: 's', settle }),
  ].map((expense) => ({ expense, permissions: {} }));
  items.sort(compareListItemByListItemTypes([...types], order, getListItemValueBySortType));
  expect(items.map((item) => getListItem(item)?.id).join('')).toBe(expected);
});
