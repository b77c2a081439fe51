import { euros, makeExpense, makeIncome } from '@server/store/records';
import type { Expense } from '@/api/records/listItems';
import { upsertPaginationMetadataPage } from '../slices/metadata';
import { makeStore } from '../store';
import { getListItem } from './listItemRecords';
import { ListItemSectionType } from './listItemSections';
import { getListItemContainersSelector, settledItemSectionsSelector } from './listItemSelectors';
import { upsertListItem, upsertListItems } from './listItems';
import { addListQueueEdit, addListQueueExpense } from './listQueue';

const item = (id: string, payed_on: string, fields: Partial<Expense> = {}) => ({
  expense: makeExpense({ id, payed_on, list_id: 'trip', ...fields }),
  permissions: {},
});
const settledIn = (id: string) => ({
  settle_id: id,
  settle: {
    settle: {
      id,
      list_id: 'trip',
      list_name: 'Trip',
      created_at: 1,
      unique_name_attributes: { date: id, daily_number: 2 },
    },
  },
});

const entry = (queue_id: string, user_id = 'ana') => ({
  queue_id,
  user_id,
  list_id: 'trip',
  status: 'pending' as const,
  created: Date.UTC(2024, 4, 3),
});
const request = {
  name: 'Late dinner',
  source_amount: euros(1000),
  amount: euros(1000),
  exchange_rate: 1,
  shares_attributes: [],
};

/** With `settledIds`, the items are settled, and the screen has a page of these. */
function listWith(items: ReturnType<typeof item>[], settledIds?: string[]) {
  const store = makeStore({ persist: false });
  const settled = settledIds !== undefined;
  store.dispatch(upsertListItems({ listId: 'trip', listItemContainers: items, settled }));
  const page = { key: 'settled', page: 1, totalPages: 1, totalEntries: 1 };
  if (settled) store.dispatch(upsertPaginationMetadataPage({ ...page, ids: settledIds }));
  const sections = () =>
    settled
      ? settledItemSectionsSelector(store.getState(), 'trip', 'ana', 'settled')
      : getListItemContainersSelector(store.getState(), 'trip', 'ana');
  /** One label per row: the item's id or the heading's text. */
  const rows = () =>
    sections().items.map((row) => {
      if (row.type === ListItemSectionType.Container) return getListItem(row.container).id;
      if (row.type === ListItemSectionType.Heading2)
        return `${Number(row.section.date.slice(-2))} May`;
      return `${row.section.date} #${row.section.dailyNumber}`;
    });
  return { store, sections, rows };
}

test('every day has a heading, the latest first', () => {
  const items = [
    item('a', '2024-05-02', { created_at: 1 }),
    item('b', '2024-05-03'),
    item('c', '2024-05-02', { created_at: 2 }),
  ];
  const { rows, sections } = listWith(items);
  expect(rows()).toEqual(['3 May', 'b', '2 May', 'c', 'a']);
  expect(sections()).toMatchObject({ indices1: [], indices2: [0, 2] });
});

test('an income stands under the day on which it was received', () => {
  const { store, rows } = listWith([item('a', '2024-05-03'), item('b', '2024-05-01')]);
  const income = makeIncome({ id: 'refund', list_id: 'trip', received_on: '2024-05-02' });
  store.dispatch(upsertListItem({ income, permissions: {} }));
  expect(rows()).toEqual(['3 May', 'a', '2 May', 'refund', '1 May', 'b']);
});

test('every settlement has a heading, followed by the heading of its first day', () => {
  const items = [
    item('a', '2024-05-03', settledIn('second')),
    item('b', '2024-05-02', { ...settledIn('second'), created_at: 2 }),
    item('c', '2024-05-02', { ...settledIn('first'), created_at: 1 }),
  ];
  const { rows, sections } = listWith(items, ['a', 'b', 'c']);
  expect(rows()).toEqual([
    ...['second #2', '3 May', 'a', '2 May', 'b'],
    ...['first #2', '2 May', 'c'],
  ]);
  expect(sections()).toMatchObject({ indices1: [0, 5], indices2: [1, 3, 6] });
  expect(listWith(items, ['c']).rows()).toEqual(['first #2', '2 May', 'c']);
});

test("the user's queued items and edits are merged into the stored items", () => {
  const { store, rows } = listWith([item('a', '2024-05-01'), item('b', '2024-05-02')]);
  const taxi = { ...request, id: 'taxi', payed_by_id: 'ana', payed_on: '2024-05-02' };
  store.dispatch(addListQueueExpense({ ...entry('1'), payload: { expense: taxi } }));
  store.dispatch(addListQueueExpense({ ...entry('2', 'ben'), payload: { expense: taxi } }));
  const moved = { ...request, list_id: 'trip', member_id: 'ana', date: '2024-05-03' };
  store.dispatch(
    addListQueueEdit({ ...entry('3'), payload: { ...moved, id: 'a', type: 'expense' } }),
  );
  store.dispatch(
    addListQueueEdit({ ...entry('4'), payload: { ...moved, id: 'b', type: 'income' } }),
  );
  expect(rows()).toEqual(['3 May', 'a', '2 May', 'b', 'taxi']);

  // The response to the create request was lost, but a later fetch returned the item.
  store.dispatch(upsertListItem(item('taxi', '2024-05-02')));
  expect(rows().filter((row) => row === 'taxi')).toHaveLength(1);
});

test('the settled items show queued edits, but no queued new items', () => {
  const { store, rows } = listWith([item('a', '2024-05-01', settledIn('first'))], ['a']);
  const taxi = { ...request, id: 'taxi', payed_by_id: 'ana', payed_on: '2024-05-02' };
  const moved = { ...request, list_id: 'trip', member_id: 'ana', date: '2024-05-03' };
  store.dispatch(addListQueueExpense({ ...entry('1'), payload: { expense: taxi } }));
  store.dispatch(
    addListQueueEdit({ ...entry('2'), payload: { ...moved, id: 'a', type: 'expense' } }),
  );
  expect(rows()).toEqual(['first #2', '3 May', 'a']);
});

test('the sections are memoized while the list is unchanged', () => {
  const lunch = item('lunch', '2024-05-01');
  const { store, sections } = listWith([lunch]);
  const before = sections();
  store.dispatch(upsertListItem(item('b', '2024-05-01', { list_id: 'home' })));
  store.dispatch(addListQueueEdit({ ...entry('1', 'ben'), payload: {} as never }));
  store.dispatch(upsertListItem(structuredClone(lunch)));
  expect(sections()).toBe(before);
});
