import { updateAdvertisementDefinitions } from '@/state/slices/advertisement';
import { upsertPaginationMetadataPage } from '@/state/slices/metadata';
import { makeStore } from '@/state/store';
import { ARCHIVED_LISTS_VIEW, LISTS_VIEW } from '@/state/sync/listViews';
import { infiniteListsSelector, ListWrappedContainerType } from './selectors';

const period = { start: '2000-01-01 00:00:00', end: '2100-01-01 00:00:00' };
const picnic = { id: 'picnic', version: 2, position: 'lists', period, metadata: {}, children: [] };

test.each([
  ['comes after the first list', LISTS_VIEW, ['a', 'b'], ['a', 'ad', 'b']],
  ['comes after the only list', LISTS_VIEW, ['a'], ['a', 'ad']],
  ['is not shown without lists', LISTS_VIEW, [], []],
  ['is not shown in the archived lists', ARCHIVED_LISTS_VIEW, ['a'], ['a']],
])('an advertisement %s', (_, key, ids, expected) => {
  const store = makeStore({ persist: false });
  store.dispatch(updateAdvertisementDefinitions([picnic]));
  store.dispatch(
    upsertPaginationMetadataPage({ key, page: 1, ids, totalPages: 1, totalEntries: ids.length }),
  );
  const feed = infiniteListsSelector(store.getState(), key === ARCHIVED_LISTS_VIEW);
  expect(feed.map((item) => (item.type === ListWrappedContainerType.Id ? item.id : 'ad'))).toEqual(
    expected,
  );
});
