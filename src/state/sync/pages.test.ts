import { makeList } from '@server/store/records';
import { range } from 'es-toolkit/math';
import type { ListContainer } from '@/api/records/lists';
import type { PagedAnswer } from '@/api/records/paged';
import { until } from '@/testing/serve';
import { startApp } from '@/testing/startApp';
import { deleteList, deleteLists, selectList, upsertLists } from '../slices/lists';
import { localSyncByKeySelector, markStale, updateData } from '../slices/localSync';
import { getPaginationMetadata } from '../slices/metadata';
import { type Collection, fetchNewestFirst, fetchPage } from './pages';

const collectionOf = (key: string): Collection<PagedAnswer<ListContainer>> => ({
  key,
  idOf: ({ list }) => list.id,
  select: selectList,
  store: ({ data }) => upsertLists({ containers: data }),
  remove: deleteLists,
});

/** One list for each letter, two on a page. All pages have been fetched once. */
async function start(letters = 'abcd') {
  const { server, store } = await startApp({
    lists: [...letters].map((id, index) => makeList({ id, modified_at: 100 - index })),
  });
  const load = (page: number, { key = 'mine', reset = false } = {}) =>
    store.dispatch(
      fetchPage(collectionOf(key), {
        page,
        reset,
        request: ({ getListsApi }, cacheKey) => getListsApi(cacheKey, page, 2, {}),
      }),
    );
  for (const page of range(1, Math.max(Math.ceil(letters.length / 2), 2) + 1)) await load(page);
  server.requests.length = 0;
  return {
    server,
    store,
    load,
    refresh: (reset = false) =>
      store.dispatch(
        fetchNewestFirst(collectionOf('mine'), {
          page: 1,
          reset,
          request: ({ getListsApi }, page, cacheKey) => getListsApi(cacheKey, page, 2, {}),
        }),
      ),
    leave: (...ids: string[]) => {
      for (const { id } of server.members.where(({ list_id }) => ids.includes(list_id))) {
        server.members.delete(id);
      }
    },
    pages: () =>
      getPaginationMetadata(store.getState(), 'mine')
        .pages.slice(1)
        .map((ids) => ids?.join('')),
    records: () => store.getState().lists.ids.join(''),
    statuses: () => server.requests.map(({ status }) => status),
  };
}

test('pages are stored in order, and none is requested beyond the last', async () => {
  const { load, pages, records, statuses } = await start();
  expect(await load(3)).toBeUndefined();
  expect([pages(), records(), statuses()]).toEqual([['ab', 'cd'], 'abcd', []]);
});

test.each([
  ['a full page', 'abcd'],
  ['an empty collection', ''],
])('a 304 for %s only marks it as fresh', async (_, letters) => {
  const { store, load, statuses } = await start(letters);
  store.dispatch(updateData({ key: 'mine', needsSync: true }));
  expect(await load(1)).toBeUndefined();
  expect(statuses()).toEqual([304]);
  expect(localSyncByKeySelector(store.getState(), 'mine').needsSync).toBe(false);
});

test('a reset fetches page 1 in full and drops the later pages, but not their records', async () => {
  const { load, pages, records, statuses } = await start();
  await load(1, { reset: true });
  expect([pages(), records(), statuses()]).toEqual([['ab'], 'abcd', [200]]);
});

test('a page is requested again after a 304 if one of its records is missing', async () => {
  const { store, load, records, statuses } = await start();
  store.dispatch(deleteList({ listId: 'c' }));
  await load(2);
  expect([records(), statuses()]).toEqual(['abcd', [304, 200]]);
});

test('only page 1 marks the collection as fresh', async () => {
  const { store, load } = await start();
  const isStale = () => localSyncByKeySelector(store.getState(), 'mine').needsSync;
  store.dispatch(markStale('mine'));
  await load(2);
  expect(isStale()).toBe(true);
  await load(1);
  expect(isStale()).toBe(false);
});

test.each([
  ['a record that left its page', ['a'], ['bc', 'd'], 'bcd'],
  ['the records of a page that no longer exists', ['b', 'c'], ['ad', ''], 'ad'],
])('storing a page deletes %s', async (_, left, expectedPages, expectedRecords) => {
  const { load, leave, pages, records } = await start();
  leave(...left);
  await load(1);
  expect([pages(), records()]).toEqual([expectedPages, expectedRecords]);
});

test('a record stays while another collection lists it', async () => {
  const { load, leave, records } = await start();
  await load(1, { key: 'other' });
  leave('a');
  await load(1);
  expect(records()).toBe('abcd');
  await load(1, { key: 'other' });
  expect(records()).toBe('bcd');
});

describe('a refetch of page 1 of a collection whose new records come first', () => {
  const many = range(42)
    .map((index) => String.fromCharCode(0x100 + index))
    .join('');

  test.each([
    ['page 1', 'a', [200, 304, 304]],
    ['a later page', 'e', [304, 304, 200]],
  ])('shows a change on %s, and the others answer 304', async (_, id, expected) => {
    const { server, store, refresh, statuses } = await start('abcdef');
    server.lists.change(id, { name: 'Renamed' });
    await refresh();
    await refresh();
    expect(selectList(store.getState(), id)?.list.name).toBe('Renamed');
    expect(statuses()).toEqual([...expected, 304, 304, 304]);
  });

  test('keeps at most 20 pages', async () => {
    const { server, refresh, pages } = await start(many);
    expect(pages()).toHaveLength(21);
    server.lists.change(many.charAt(0), { name: 'Renamed' });
    await refresh();
    expect(pages().join('')).toBe(many.slice(0, 40));
  });

  test('leaves no gap for long if a later page fails', async () => {
    const { server, leave, refresh, pages } = await start('abcdefgh');
    leave('a');
    server.faults.push({ path: '/api/lists?page=2', status: 500 });
    await expect(refresh()).rejects.toThrow();
    expect(pages()).toEqual(['bc', 'd', 'ef', 'gh']);
    await refresh();
    expect(pages()).toEqual(['bc', 'de', 'fg', 'h']);
  });

  test('leaves no gap if a later page was fetched while a record was elsewhere', async () => {
    const { server, load, refresh, pages, statuses } = await start('abcdef');
    const move = (modified_at: number) => server.lists.change('f', { modified_at });
    move(101);
    await load(3);
    expect(pages()).toEqual(['ab', 'c', 'de']);
    move(95);
    await refresh();
    await refresh();
    expect(pages()).toEqual(['ab', 'cd', 'ef']);
    expect(statuses()).toEqual([200, 304, 200, 200, 304, 304, 304]);
  });

  test('leaves no gap if the list is reset meanwhile', async () => {
    const { server, leave, refresh, pages } = await start('abcdefg');
    leave('a');
    server.faults.push({ path: '/api/lists?page=3', delayMs: 300 });
    const refreshing = refresh();
    await until(() => server.faults.length === 0);
    await refresh(true);
    await refreshing;
    expect(pages()).toEqual(['bc']);
  });
});
