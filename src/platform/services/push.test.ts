import type { Messaging } from './push.web';

const mockNative = {
  IosAuthorizationStatus: {},
  getLastNotificationResponse: () => ({
    notification: { request: { identifier: 'launching', content: { title: 'Paid' } } },
  }),
  addNotificationReceivedListener: jest.fn(),
  addPushTokenListener: jest.fn(),
  unregisterForNotificationsAsync: jest.fn(),
  dismissAllNotificationsAsync: jest.fn(),
};
jest.mock('expo-notifications', () => mockNative);
const { messaging } = jest.requireActual<{ messaging: Messaging }>('./push');

const fields = { list_id: 'l' };

test.each([
  ['with data on Android', { remoteMessage: {} }, fields, fields],
  ['with data on iOS', { payload: fields }, null, fields],
  ['without data', {}, null, undefined],
])('passes on a push message %s', (_, trigger, data, received) => {
  const listener = jest.fn();
  messaging.onMessage(listener);
  const content = { title: 'Weekend', body: null, data };
  const [receive] = mockNative.addNotificationReceivedListener.mock.lastCall ?? [];
  receive({ request: { content, trigger: { type: 'push', ...trigger } } });
  expect(listener).toHaveBeenCalledWith({ notification: { title: 'Weekend' }, data: received });
});

test('onTokenRefresh ignores a repeated, unchanged token', () => {
  const listener = jest.fn();
  messaging.onTokenRefresh(listener);
  const [report] = mockNative.addPushTokenListener.mock.lastCall ?? [];
  for (const data of ['first', 'first', 'second']) report({ data });
  expect(listener.mock.calls).toEqual([['first'], ['second']]);
});

test('stop removes the shown messages even if the push token cannot be deleted offline', async () => {
  mockNative.unregisterForNotificationsAsync.mockRejectedValueOnce(new Error('offline'));
  await messaging.stop();
  expect(mockNative.dismissAllNotificationsAsync).toHaveBeenCalled();
});

test('the message that launched the app is opened only once', async () => {
  expect(await messaging.getInitialNotification()).toMatchObject({
    notification: { title: 'Paid' },
  });
  expect(await messaging.getInitialNotification()).toBeUndefined();
});
