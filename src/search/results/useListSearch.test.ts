import { makeExpense, makeList } from '@server/store/records';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { range } from 'es-toolkit/math';
import { selectAllListSearchListItems } from '@/state/slices/listSearchListItems';
import { getListSearchListItem } from '@/state/transactions/listSearchRecords';
import { startApp } from '@/testing/startApp';
import { withStore } from '@/testing/withStore';
import { EMPTY_FORM, NO_FILTERS } from '../form';
import { useListSearch } from './useListSearch';

const list = makeList();
const dinners = range(40).map((n) =>
  makeExpense({ list_id: list.id, name: `Dinner ${n}`, created_at: 100 - n }),
);
const taxi = makeExpense({ list_id: list.id, name: 'Taxi' });
const asking = (query: string) => ({ query, filters: NO_FILTERS });
const path = '/api/list_items/search';

async function openSearch() {
  const { server, store } = await startApp({ lists: [list], expenses: [...dinners, taxi] });
  const { result, unmount } = renderHook(() => useListSearch(list.id), withStore(store));
  act(() => result.current.resume());
  const names = () =>
    selectAllListSearchListItems(store.getState()).map(
      (found) => getListSearchListItem(found).name,
    );

  /** Starts a search whose answer is late. */
  async function startSlowly(query: string) {
    server.faults.push({ path, delayMs: 300 });
    let isStored = Promise.resolve(false);
    act(() => {
      isStored = result.current.start(asking(query));
    });
    await waitFor(() => expect(server.faults).toEqual([]));
    return () => act(() => isStored);
  }

  async function reachEnd() {
    act(() => result.current.onEndReached());
    await waitFor(() => expect(result.current.isBusy).toBe(false));
  }
  return { server, result, unmount, names, startSlowly, reachEnd };
}

test('later pages belong to the last completed search, and stop after the last', async () => {
  const { server, result, names, reachEnd } = await openSearch();
  await act(() => result.current.start(asking('dinner')));
  server.faults.push({ path, status: 500 });
  await act(() => result.current.start(asking('taxi')));

  for (const _ of range(3)) await reachEnd();
  expect(names()).toEqual(dinners.map(({ name }) => name));
  expect(result.current.hasFetchedAll).toBe(true);
  expect(server.requests).toHaveLength(4);
});

test('a page removes the results of pages that no longer exist', async () => {
  const { server, result, names, reachEnd } = await openSearch();
  await act(() => result.current.start(asking('dinner')));
  await reachEnd();
  for (const { id } of dinners.slice(15)) server.expenses.change(id, { name: 'Lunch' });
  await reachEnd();
  expect(names()).toHaveLength(15);
});

test('the late answer of an older search is dropped', async () => {
  const { result, names, startSlowly } = await openSearch();
  const answer = await startSlowly('dinner');
  await act(() => result.current.start(asking('taxi')));
  await answer();
  expect(names()).toEqual(['Taxi']);
  expect(result.current.isChanged(asking('taxi'))).toBe(false);
});

test.each(['a reset', 'leaving the screen'])('an answer after %s is dropped', async (event) => {
  const { result, unmount, names, startSlowly } = await openSearch();
  const answer = await startSlowly('dinner');
  if (event === 'a reset') act(() => result.current.reset());
  else unmount();
  await answer();
  expect(names()).toEqual([]);
});

test('a filter that is ticked while a search runs is still to be searched for', async () => {
  const { result, startSlowly } = await openSearch();
  expect(result.current.isChanged(EMPTY_FORM)).toBe(false);
  const answer = await startSlowly('taxi');
  const ticked = { query: 'taxi', filters: { ...NO_FILTERS, settled: false } };
  await answer();
  expect(result.current.isChanged(ticked)).toBe(true);
});
