import type { NetworkState } from 'expo-network';

let mockReport: (state: NetworkState) => void;
jest.mock('expo-network', () => ({
  addNetworkStateListener: (listener: typeof mockReport) => {
    mockReport = listener;
  },
}));
const { onReconnect } = jest.requireActual<typeof import('./connectivity')>('./connectivity');

test('onReconnect ignores reports that the phone is still online', () => {
  const listener = jest.fn();
  onReconnect(listener);
  const calls = [false, true, true, false, true].map((isInternetReachable) => {
    mockReport({ isInternetReachable });
    return listener.mock.calls.length;
  });
  expect(calls).toEqual([0, 1, 1, 1, 2]);
});
