import { makeUser } from '@server/store/records';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { AppState, type AppStateStatus } from 'react-native';
import { Provider } from 'react-redux';
import { apiClient } from '@/api/apiClient';
import { analytics } from '@/platform/services/analytics';
import { messaging } from '@/platform/services/push';
import { updateUser } from '@/state/slices/user';
import { startApp } from '@/testing/startApp';
import { unregisterPushToken } from './deviceRegistration';
import { FirebaseProvider } from './FirebaseProvider';

const noor = makeUser({ locale: 'nl' });
const phone = { id: 'test-device', name: "Ana's phone" };

beforeEach(() => jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] }));
afterEach(() => jest.useRealTimers());

async function start(user: typeof noor | null = noor) {
  const app = await startApp({ user });
  const listen = jest.spyOn(AppState, 'addEventListener');
  const wrapper = ({ children }: PropsWithChildren) => (
    <Provider store={app.store}>
      <FirebaseProvider>{children}</FirebaseProvider>
    </Provider>
  );
  renderHook(() => undefined, { wrapper });
  return {
    ...app,
    goTo: (state: AppStateStatus) => listen.mock.lastCall?.[1](state),
    device: () => app.server.devices.where(({ id }) => id === phone.id)[0],
  };
}

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

/** Waits for `afterInteractions` and then the five-second throttle. */
const untilSync = () => pass(5100);

test("registers the push token and subscribes to the topic of the user's language", async () => {
  const { device, store } = await start();
  await untilSync();
  await waitFor(() => expect(device()).toMatchObject({ ...phone, fcm_token: 'token' }));
  await waitFor(() => expect(store.getState().localSettings.topics).toEqual(['openurl-nl']));

  act(() => {
    store.dispatch(updateUser({ locale: 'fi' }));
  });
  await untilSync();
  await waitFor(() => expect(store.getState().localSettings.topics).toEqual(['openurl-fi']));
  expect(messaging.unsubscribeFromTopic).toHaveBeenCalledWith('openurl-nl');
  expect(messaging.subscribeToTopic).toHaveBeenLastCalledWith('openurl-fi');
});

test('a device without notification permission is registered without a token', async () => {
  jest.mocked(messaging.getPermission).mockResolvedValueOnce('denied');
  jest.mocked(messaging.hasPermission).mockResolvedValueOnce(0);
  const { device, store } = await start();
  await untilSync();
  await waitFor(() => expect(store.getState().localSettings.device).toEqual(phone));
  expect(device()).not.toHaveProperty('fcm_token');
  expect(store.getState().localSettings.topics).toBeUndefined();
  expect(analytics.userProperties.push_status).toBe('denied');
});

test('while signed out, each start and each return to the app ends the push messages', async () => {
  const { device, goTo } = await start(null);
  await untilSync();
  expect(messaging.stop).toHaveBeenCalledTimes(1);
  goTo('background');
  goTo('active');
  await untilSync();
  expect(messaging.stop).toHaveBeenCalledTimes(2);
  // On iOS it would register the phone for push messages again.
  expect(messaging.getToken).not.toHaveBeenCalled();
  expect(device()).toBeUndefined();
  expect(analytics.userProperties.push_status).toBe('granted');
});

test('a pending sync is postponed while the app is in the background', async () => {
  const { goTo, device } = await start();
  await pass(3000);
  goTo('background');
  await pass(60_000);
  expect(device()).toBeUndefined();

  goTo('active');
  await pass(5000);
  await waitFor(() => expect(device()).toBeDefined());
});

test('unregisterPushToken removes the push token from the server', async () => {
  const { device } = await start();
  await untilSync();
  await waitFor(() => expect(device()).toHaveProperty('fcm_token'));
  await unregisterPushToken(apiClient);
  expect(device()).not.toHaveProperty('fcm_token');
});
