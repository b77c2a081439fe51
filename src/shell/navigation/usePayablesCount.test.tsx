import { makeUser } from '@server/store/records';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { AppState, type AppStateStatus } from 'react-native';
import { showBadgeCount } from '@/platform/device/badge';
import { startApp } from '@/testing/startApp';
import { withStore } from '@/testing/withStore';
import { usePayablesCount } from './usePayablesCount';

const withCount = (created_since_last_view: number) => ({
  totals: { payables: { last_viewed_at: 0, created_since_last_view } },
});

test('the icon badge is cleared when the app goes inactive and returns with new payables', async () => {
  const user = makeUser(withCount(3));
  const { server, store } = await startApp({ user });
  const listen = jest.spyOn(AppState, 'addEventListener');
  const { result } = renderHook(usePayablesCount, withStore(store));
  const goTo = (state: AppStateStatus) => act(() => listen.mock.lastCall?.[1](state));
  const hasRefreshed = (times: number) =>
    waitFor(() =>
      expect(server.requests.filter(({ path }) => path === '/api/users/current')).toHaveLength(
        times,
      ),
    );
  await hasRefreshed(1);
  expect(showBadgeCount).toHaveBeenLastCalledWith(3);

  goTo('inactive');
  expect(showBadgeCount).toHaveBeenLastCalledWith(0);
  expect(result.current).toBe(3);
  goTo('active');
  await hasRefreshed(2);
  expect(showBadgeCount).toHaveBeenLastCalledWith(0);

  goTo('background');
  server.users.change(user.id, withCount(150));
  goTo('active');
  await waitFor(() => expect(result.current).toBe(150));
  expect(showBadgeCount).toHaveBeenLastCalledWith(150);
});
