import type { Messaging } from '../push.web';

/** A device with notification permission and the push token "token". */
export const messaging = {
  getPermission: jest.fn(async () => 'granted'),
  requestPermission: jest.fn(async () => 'granted'),
  hasPermission: jest.fn(async () => 1),
  getToken: jest.fn(async () => 'token'),
  stop: jest.fn(async () => undefined),
  subscribeToTopic: jest.fn(async () => undefined),
  unsubscribeFromTopic: jest.fn(async () => undefined),
  onTokenRefresh: jest.fn(() => () => undefined),
  onMessage: jest.fn(() => () => undefined),
  onNotificationOpenedApp: jest.fn(() => () => undefined),
  getInitialNotification: jest.fn(async () => undefined),
} satisfies Messaging;
