import { makeUser } from '@server/store/records';
import { renderHook } from '@testing-library/react-native';
import { startApp } from '@/testing/startApp';
import { withStore } from '@/testing/withStore';
import { useCheckForNotifications } from './useCheckForNotifications';

const HOUR = 60 * 60 * 1000;

test('the count of new payables is refreshed once an hour, and after the clock was set back', async () => {
  const { server, store } = await startApp({ user: makeUser() });
  const { result } = renderHook(useCheckForNotifications, withStore(store));
  const start = Date.now();
  const clock = jest.spyOn(Date, 'now');
  const counts: number[] = [];
  for (const hours of [0, 0.9, 1, -23, -22.1]) {
    clock.mockReturnValue(start + hours * HOUR);
    await result.current();
    counts.push(server.requests.length);
  }
  clock.mockRestore();
  expect(counts).toEqual([1, 1, 2, 3, 3]);
});
