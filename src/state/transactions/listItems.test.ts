import { makeExpense } from '@server/store/records';
import {
  deleteUnsettledItems,
  listItemsReducer,
  upsertListItem,
  upsertListItems,
} from './listItems';

const item = (id: string, settle_id: string | null = null, name = 'Groceries') => ({
  expense: makeExpense({ id, list_id: 'trip', settle_id, name }),
  permissions: { update: true },
});
const batch = (containers: ReturnType<typeof item>[], settled = false) => ({
  listId: 'trip',
  listItemContainers: containers,
  settled,
});
const ids = ({ data: { trip } }: ReturnType<typeof listItemsReducer>) => {
  expect(Object.keys(trip?.unsettled ?? {}).sort()).toEqual(
    [...(trip?.unsettled_ids ?? [])].sort(),
  );
  expect(Object.keys(trip?.settled ?? {}).sort()).toEqual([...(trip?.settled_ids ?? [])].sort());
  return [trip?.unsettled_ids, trip?.settled_ids];
};

const pages = [
  upsertListItems(batch([item('a'), item('b')])),
  upsertListItems(batch([item('s', 'settle')], true)),
];
const start = pages.reduce(listItemsReducer, undefined as never);

test.each([
  ['a new item is inserted first', upsertListItem(item('c')), ['c', 'a', 'b'], ['s']],
  [
    'an existing item keeps its position',
    upsertListItem(item('b', null, 'Cake')),
    ['a', 'b'],
    ['s'],
  ],
  [
    'a settled item moves from unsettled to settled',
    upsertListItem(item('a', 'settle')),
    ['b'],
    ['a', 's'],
  ],
  ['a reopened item moves back to unsettled', upsertListItem(item('s')), ['s', 'a', 'b'], []],
  [
    'a page of settled items takes them from unsettled',
    upsertListItems({ ...batch([item('a')]), settled: true }),
    ['b'],
    ['s', 'a'],
  ],
  [
    'a further page is appended without duplicates',
    upsertListItems(batch([item('c'), item('b'), item('c')])),
    ['a', 'b', 'c'],
    ['s'],
  ],
  [
    'only unsettled items are deleted',
    deleteUnsettledItems({ listId: 'trip', ids: ['a', 's'] }),
    ['b'],
    ['s'],
  ],
])('items: %s', (_, action, unsettled, settled) => {
  expect(ids(listItemsReducer(start, action))).toEqual([unsettled, settled]);
});

test('refetched items that are unchanged keep their references', () => {
  const stored = Object.values(start.data.trip?.unsettled ?? {});
  const again = structuredClone(stored) as ReturnType<typeof item>[];
  expect(listItemsReducer(start, upsertListItems(batch(again)))).toBe(start);
  const next = listItemsReducer(start, upsertListItems(batch([item('c'), ...again])));
  expect(next.data.trip?.unsettled.a).toBe(stored[0]);
});
