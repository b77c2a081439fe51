import { renderHook, waitFor } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { getListsThunk } from '@/lists/thunks';
import { onReconnect } from '@/platform/device/connectivity';
import type { AppStore } from '@/state/store';
import { startQueue, taxi } from '@/testing/startQueue';
import { withStore } from '@/testing/withStore';
import { getExchangeRateThunk } from '@/transactions/exchangeRates';
import { useOfflineWork } from './useOfflineWork';

function comeBack() {
  const listener = jest.mocked(AppState.addEventListener).mock.lastCall?.[1];
  listener?.('background');
  listener?.('active');
}
const reconnect = () => jest.mocked(onReconnect).mock.lastCall?.[0]();
const open = (store: AppStore) => renderHook(useOfflineWork, withStore(store));

test.each<[string, boolean, (store: AppStore) => unknown]>([
  ['at the start', false, open],
  ['on return to the foreground', true, comeBack],
  ['when the connection is back', true, reconnect],
  [
    'after the lists were fetched',
    false,
    (store) => store.dispatch(getListsThunk(1, 15, false, { archived: false })),
  ],
])('what was entered offline is sent %s', async (_, isOpen, happens) => {
  const { store, create, queue, items } = await startQueue();
  if (isOpen) open(store);
  await create(taxi());
  happens(store);
  await waitFor(() => expect(queue()).toEqual([]));
  expect(items()).toEqual(['Dinner', 'Taxi']);
});

test('the first amount in a foreign currency can be converted offline', async () => {
  const { server, store } = await startQueue();
  open(store);
  await waitFor(() => expect(store.getState().baseRates.ids).toContain('USD'));
  server.faults.push({ drop: 'request', times: 99 });
  expect(await store.dispatch(getExchangeRateThunk('USD', 'EUR'))).toBeCloseTo(1 / 1.09);
});
