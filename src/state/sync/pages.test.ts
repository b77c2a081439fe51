import { makeList } from '@server/store/records';
import type { ListContainer } from '@/api/records/lists';
import type { PagedAnswer } from '@/api/records/paged';
import { startApp } from '@/testing/startApp';
import { deleteList, deleteLists, selectList, upsertLists } from '../slices/lists';
import { localSyncByKeySelector, updateData } from '../slices/localSync';
import { getPaginationMetadata } from '../slices/metadata';
import { type Collection, fetchPage } from './pages';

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
  const load = (page: number, { key = 'mine', reset = false, dropLaterPages = false } = {}) =>
    store.dispatch(
      fetchPage(collectionOf(key), {
        page,
        reset,
        dropLaterPages,
        request: ({ getListsApi }, cacheKey) => getListsApi(cacheKey, page, 2, {}),
      }),
    );
  await load(1);
  await load(2);
  server.requests.length = 0;
  return {
    server,
    store,
    load,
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

test('dropped pages lose their ETags, while page 1 keeps its own', async () => {
  const { server, load, pages, statuses } = await start();
  server.lists.change('a', { name: 'Renamed' });
  await load(1, { dropLaterPages: true });
  expect(pages()).toEqual(['ab']);
  await load(2);
  await load(1, { dropLaterPages: true });
  expect(pages()).toEqual(['ab', 'cd']);
  expect(statuses()).toEqual([200, 200, 304]);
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
