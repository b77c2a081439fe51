import { ListItemSortType } from '@/api/entities/enumerations';
import { makeExpense, makeIncome, makeListPayment } from '@/testing/records';
import {
  compareListItemByListItemTypes,
  getListItem,
  getListItemACL,
  getListItemDates,
  getListItemValueBySortType,
} from './listItemRecords';

const settle = {
  settle: {
    id: 's',
    list_id: 'trip',
    list_name: 'Trip',
    created_at: 1,
    unique_name_attributes: { date: '2024-05-04', daily_number: 1 },
  },
};
const all = { read: true, update: true, delete: true };
const queue_info = { queue_id: '1' };

test.each([
  ['open', { expense: makeExpense(), permissions: all }, true, true],
  [
    'without the right to delete',
    { income: makeIncome(), permissions: { update: true } },
    true,
    false,
  ],
  ['settled', { expense: makeExpense({ settle_id: 's' }), permissions: all }, false, false],
  ['queued', { expense: makeExpense(), permissions: {}, queue_info }, true, true],
  [
    'queued and deleted',
    { expense: makeExpense({ status: 'deleted' }), permissions: {}, queue_info },
    false,
    false,
  ],
  ['of no known kind', { loan: {} }, false, false],
])('the rights to an item that is %s', (_, container, canEdit, canDelete) => {
  expect(getListItemACL(container as never)).toEqual({ canEdit, canDelete });
});

test('the day of an item is local midnight', () => {
  const paidAt = new Date(2024, 4, 3);
  const payment = { list_payment: makeListPayment({ payed_on: '2024-05-03' }) };
  expect(getListItemDates(payment)?.paidAt).toEqual(paidAt);
  expect(getListItemDates({ income: makeIncome({ received_on: '2024-05-03' }) })?.paidAt).toEqual(
    paidAt,
  );
  expect(getListItemDates({ loan: {} })).toBeUndefined();
});

test.each([
  [
    'by day, then by time of entry',
    [ListItemSortType.PayedOn, ListItemSortType.CreatedAt],
    'desc',
    'cba',
  ],
  ['by time of entry', [ListItemSortType.CreatedAt], 'asc', 'cab'],
  ['with the settled ones first', [ListItemSortType.SettleCreatedAt], 'desc', 'bac'],
  ['not at all', [], 'asc', 'acb'],
] as const)('items are sorted %s', (_, types, order, expected) => {
  const items = [
    makeExpense({ id: 'a', payed_on: '2024-05-01', created_at: 2 }),
    makeExpense({ id: 'c', payed_on: '2024-05-02', created_at: 1 }),
    makeExpense({ id: 'b', payed_on: '2024-05-01', created_at: 3, settle_id: 's', settle }),
  ].map((expense) => ({ expense, permissions: all }));
  items.sort(compareListItemByListItemTypes([...types], order, getListItemValueBySortType));
  expect(items.map((item) => getListItem(item)?.id).join('')).toBe(expected);
});
