import { makeStore } from '../store';
import {
  getPaginationMetadata,
  resetPaginationMetadataByKey,
  resetPaginationMetadataByPage,
  upsertPaginationMetadataPage,
} from './metadata';

const key = 'lists';

function storeWithPages(...pages: [page: number, ids: string[]][]) {
  const store = makeStore({ persist: false });
  for (const [page, ids] of pages) {
    store.dispatch(
      upsertPaginationMetadataPage({ key, page, ids, totalPages: 3, totalEntries: 9 }),
    );
  }
  return { store, read: () => getPaginationMetadata(store.getState(), key) };
}

test('an id moves to the page that last contained it', () => {
  const { read } = storeWithPages([1, ['4', '5']], [3, ['7']], [2, ['5', '6']]);
  expect(read()).toMatchObject({ pages: [null, ['4'], ['5', '6'], ['7']], currentPage: 3 });
});

test('storing the same page again keeps the reference', () => {
  const { store, read } = storeWithPages([1, ['4']], [2, ['5']]);
  const before = read();
  store.dispatch(
    upsertPaginationMetadataPage({ key, page: 1, ids: ['4'], totalPages: 3, totalEntries: 9 }),
  );
  expect(read()).toBe(before);
});

test('a reset goes back to the first page and keeps the totals', () => {
  const { store, read } = storeWithPages([0, ['1']], [1, ['4']], [2, ['5']]);
  store.dispatch(resetPaginationMetadataByKey({ key }));
  expect(read()).toEqual({ pages: [['1'], ['4']], currentPage: 1, totalPages: 3, totalEntries: 9 });
});

test('one page can be emptied', () => {
  const { store, read } = storeWithPages([1, ['4']], [2, ['5']]);
  store.dispatch(resetPaginationMetadataByPage({ key, page: 2 }));
  expect(read().pages).toEqual([null, ['4'], []]);
});

test('totalPages is at least 1, even when the server reports 0', () => {
  const { store, read } = storeWithPages();
  expect(read()).toMatchObject({ currentPage: 1, totalPages: 1 });
  store.dispatch(
    upsertPaginationMetadataPage({ key, page: 1, ids: [], totalPages: 0, totalEntries: 0 }),
  );
  expect(read().totalPages).toBe(1);
});
