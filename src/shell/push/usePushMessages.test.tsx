import { StackActions } from '@react-navigation/native';
import { makeList, makeUser } from '@server/store/records';
import { act, fireEvent, renderHook, screen, waitFor } from '@testing-library/react-native';
import { analytics } from '@/platform/services/analytics';
import { messaging } from '@/platform/services/push';
import type { PushMessage } from '@/platform/services/push.web';
import { openApp } from '@/testing/openApp';
import { startApp } from '@/testing/startApp';
import { withStore } from '@/testing/withStore';
import { dispatchToRootStack, navigationRef } from '../routing/navigationRef';
import { usePushMessages } from './usePushMessages';

const receive = (message: PushMessage) =>
  act(async () => jest.mocked(messaging.onMessage).mock.lastCall?.[0](message));
const open = (message: PushMessage) =>
  act(async () => jest.mocked(messaging.onNotificationOpenedApp).mock.lastCall?.[0](message));

const settled = {
  notification: { title: 'Weekend', body: 'Ben has settled the list' },
  data: { resource: 'settlement', action: 'create', list_id: 'l', settle_id: 's' },
};

test("a foreground message shows a toast, and pressing it opens the message's screen", async () => {
  await openApp();
  await receive(settled);
  fireEvent.press(await screen.findByText('Ben has settled the list'));
  expect(navigationRef.getCurrentRoute()).toMatchObject({
    name: 'SettlementOverviewModal',
    params: { listId: 'l', settlementId: 's' },
  });
  expect(analytics.events).toContainEqual({
    name: 'navigation_referrer',
    parameters: {
      medium: 'notification',
      appState: 'foreground',
      notification: 'SettlementOverviewModal',
    },
  });
});

test('opening a notification goes to the List screen, not the List tab', async () => {
  await openApp();
  const notification = { title: 'Weekend', body: 'Ben has joined' };
  await open({ notification, data: { resource: 'invitation', action: 'accepted', list_id: 'l' } });
  await waitFor(() =>
    expect(navigationRef.getRootState()?.routes).toMatchObject([
      { name: 'SignedIn' },
      { name: 'List', params: { id: 'l' } },
    ]),
  );
  expect(screen.queryByText('Ben has joined')).toBeNull();
});

test("opening a notification doesn't wait for the sender's avatar", async () => {
  const { server } = await openApp();
  await open({ data: { ...settled.data, actor_member_id: 'ben' } });
  expect(navigationRef.getCurrentRoute()?.name).toBe('SettlementOverviewModal');
  expect(server.requests.map(({ path }) => path)).not.toContain('/api/members/ben');
});

test.each([
  ['a tab', { resource: 'weekly_reminder', action: 'unpaid_commitments' }, ['SignedIn']],
  [
    'an open list',
    { resource: 'invitation', action: 'accepted', list_id: 'l' },
    ['SignedIn', 'List'],
  ],
])('a notification for %s goes back to it', async (_, data, names) => {
  await openApp({ lists: [makeList({ id: 'l' })] });
  act(() => dispatchToRootStack(StackActions.push('List', { id: 'l' })));
  act(() => navigationRef.navigate('Preferences'));
  await open({ data });
  await waitFor(() =>
    expect(navigationRef.getRootState()?.routes.map(({ name }) => name)).toEqual(names),
  );
});

test('a notification that launched the app opens its screen', async () => {
  jest.mocked(messaging.getInitialNotification).mockResolvedValueOnce(settled);
  await openApp();
  await waitFor(() =>
    expect(navigationRef.getCurrentRoute()?.name).toBe('SettlementOverviewModal'),
  );
});

test('a badge message only refreshes the count of new payables', async () => {
  const noor = makeUser();
  const { server, store } = await openApp({ user: noor });
  const payables = { last_viewed_at: 0, created_since_last_view: 3 };
  server.users.change(noor.id, { totals: { payables } });
  await receive({ ...settled, data: { ...settled.data, badge: '3' } });
  await waitFor(() =>
    expect(store.getState().user.totals.payables.created_since_last_view).toBe(3),
  );
  expect(screen.queryByText('Ben has settled the list')).toBeNull();
});

test('the launch notification is checked once, after the navigator is ready', async () => {
  const { store } = await startApp();
  const { result } = renderHook(() => usePushMessages(jest.fn()), withStore(store));
  const { checkInitialNotification } = result.current;
  jest.mocked(messaging.getInitialNotification).mockResolvedValueOnce(settled);

  const isReady = jest.spyOn(navigationRef, 'isReady').mockReturnValue(false);
  expect(await checkInitialNotification()).toBe(false);
  isReady.mockReturnValue(true);
  jest.spyOn(navigationRef, 'getRootState').mockReturnValue(undefined);
  const opened = jest.spyOn(navigationRef, 'dispatch').mockReturnValue(undefined);
  expect(await checkInitialNotification()).toBe(true);
  await waitFor(() => expect(opened).toHaveBeenCalledTimes(1));
  expect(await checkInitialNotification()).toBe(false);
  expect(messaging.getInitialNotification).toHaveBeenCalledTimes(1);
});
