import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, renderHook } from '@testing-library/react-native';
import { delay } from 'es-toolkit/promise';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { NetworkError } from '@/api/errors';
import { resetStoreThunk } from '../logout';
import { localSyncByKeySelector, markFresh, updateData } from '../slices/localSync';
import { upsertPaginationMetadataPage } from '../slices/metadata';
import { makeStore } from '../store';
import { useListState } from './useListState';
import { usePagedList } from './usePagedList';

jest.useFakeTimers();

const Stack = createNativeStackNavigator();
const key = 'lists';
const offline = new NetworkError(new TypeError(), '/lists', {});

function makeScreen(totalPages: number, isInitialized = false) {
  const store = makeStore({ persist: false });
  store.dispatch(updateData({ key, isInitialized }));
  store.dispatch(
    upsertPaginationMetadataPage({ key, page: 1, ids: ['a'], totalPages, totalEntries: 1 }),
  );
  const onFetch = jest.fn(async (_page: number, _reset: boolean) => {
    store.dispatch(markFresh(key));
  });
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name="List">{() => children}</Stack.Screen>
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>
  );
  const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
  return { store, onFetch, wrapper, wait };
}

function openList({ hasData = false, totalPages = 1, isInitialized = false } = {}) {
  const screen = makeScreen(totalPages, isInitialized);
  const options = { key, onFetch: screen.onFetch, hasData };
  const { result } = renderHook(() => useListState(options), screen);
  return { ...screen, list: result };
}

test.each([
  ['after 100 ms when there is no data', {}, 100],
  ['after the full delay when there is data', { hasData: true }, 1000],
  ['after the full delay when it was loaded before and is empty', { isInitialized: true }, 1000],
])('fetches the first page %s', async (_, options, delay) => {
  const { onFetch, wait, list, store } = openList(options);
  await wait(delay - 1);
  expect(onFetch).not.toHaveBeenCalled();
  await wait(100);
  expect(onFetch.mock.calls).toEqual([[1, false]]);
  expect(list.current).toMatchObject({ hasFetchedOnce: true, isFetching: false });
  expect(localSyncByKeySelector(store.getState(), key).isInitialized).toBe(true);
});

test('fetches while a slow phone still animates', async () => {
  const { requestIdleCallback, cancelIdleCallback } = globalThis;
  // This one is never idle.
  globalThis.requestIdleCallback = (task, { timeout = Number.POSITIVE_INFINITY } = {}) =>
    Number(setTimeout(task, timeout));
  globalThis.cancelIdleCallback = clearTimeout;
  const { onFetch, wait } = openList();
  await wait(400);
  Object.assign(globalThis, { requestIdleCallback, cancelIdleCallback });
  expect(onFetch).toHaveBeenCalledTimes(1);
});

test('refetches promptly when the data is marked as stale', async () => {
  const { onFetch, wait, store } = openList();
  await wait(1000);
  act(() => {
    store.dispatch(updateData({ key, needsSync: true }));
  });
  await wait(200);
  expect(onFetch).toHaveBeenCalledTimes(2);
  expect(localSyncByKeySelector(store.getState(), key).needsSync).toBe(false);
});

test('fetches again if the data is still stale after a fetch', async () => {
  const { onFetch, wait, store } = openList();
  onFetch.mockImplementationOnce(async () => {
    store.dispatch(updateData({ key, needsSync: true }));
  });
  await wait(1000);
  expect(onFetch).toHaveBeenCalledTimes(2);
  await wait(1000);
  expect(onFetch).toHaveBeenCalledTimes(2);
});

test('hasNetworkError stays set until a fetch succeeds', async () => {
  const { onFetch, list, wait } = openList();
  onFetch.mockRejectedValueOnce(offline);
  await wait(1000);
  expect(list.current).toMatchObject({ hasNetworkError: true, hasFetchedOnce: true });
  await act(() => list.current.refreshPages());
  expect(list.current.hasNetworkError).toBe(false);
});

test('a fetch that is under way at a sign-out marks nothing as loaded', async () => {
  const { onFetch, wait, store } = openList();
  onFetch.mockImplementationOnce(async () => store.dispatch(resetStoreThunk()));
  await wait(150);
  expect(onFetch).toHaveBeenCalledTimes(1);
  expect(localSyncByKeySelector(store.getState(), key).isInitialized).toBe(false);
});

test('rethrows other errors to the caller', async () => {
  const { onFetch, list, wait } = openList();
  await wait(1000);
  onFetch.mockRejectedValueOnce(new Error('refused'));
  await act(() => expect(list.current.refreshPages()).rejects.toThrow('refused'));
  expect(list.current).toMatchObject({ isRefreshing: false, hasNetworkError: false });
});

test.each([
  ['the next page', 3, [[2, false]], false],
  ['nothing after the last page', 1, [], true],
  ['nothing when the server reports 0 pages', 0, [], true],
])('fetchMore fetches %s', async (_, totalPages, calls, hasFetchedAll) => {
  const { onFetch, list, wait } = openList({ totalPages });
  await wait(1000);
  onFetch.mockClear();
  await act(() => list.current.fetchMore());
  expect(onFetch.mock.calls).toEqual(calls);
  expect(list.current.hasFetchedAll).toBe(hasFetchedAll);
});

test('the end of an endless list shows a spinner while the next page waits for a refetch', async () => {
  const screen = makeScreen(2);
  const { onFetch, wait } = screen;
  const options = { key, onFetch, hasData: true };
  const { result: list } = renderHook(() => usePagedList(options), screen);
  onFetch.mockImplementationOnce(() => delay(1000));
  await wait(1500);
  act(() => list.current.onEndReached());
  expect(list.current.isFetchingMore).toBe(true);
  await wait(1000);
  expect(onFetch.mock.calls).toEqual([
    [1, false],
    [2, false],
  ]);
  expect(list.current.isFetchingMore).toBe(false);
});
