import { tabStorage } from '../storage/siteStorage.web';

/** The fields that the server adds to a message. */
export type PushData = {
  resource?: string;
  action?: string;
  list_id?: string;
  actor_member_id?: string;
  single_payment_request_id?: string;
  single_payable_id?: string;
  payment_request_id?: string;
  expense_id?: string;
  income_id?: string;
  list_payment_id?: string;
  commitment_id?: string;
  settle_id?: string;
  payable_id?: string;
  payable_type?: string;
  invitation_token?: string;
  payment_method?: string;
  url?: string;
  /** Marks a message that only announces new payables. */
  badge?: string;
  fcm_options?: { image?: string };
};

export type PushMessage = { notification?: { title?: string; body?: string }; data?: PushData };

/** With "limited" (provisional on iOS), notifications arrive silently. */
export type PushPermission = 'granted' | 'limited' | 'denied' | 'undetermined';

type Listen<Value> = (listener: (value: Value) => void) => () => void;

export type Messaging = {
  getPermission: () => Promise<PushPermission>;
  requestPermission: () => Promise<PushPermission>;
  /** Above 0 when the app may show notifications. */
  hasPermission: () => Promise<number>;
  /** Undefined when the device can't get a push token. */
  getToken: () => Promise<string | undefined>;
  /** Deletes the push token, and removes the messages that the device shows. Never rejects. */
  stop: () => Promise<void>;
  /** All subscribers of a topic get its messages. Not every device supports topics. */
  subscribeToTopic: (topic: string) => Promise<unknown>;
  unsubscribeFromTopic: (topic: string) => Promise<unknown>;
  onTokenRefresh: Listen<string>;
  /** Messages that arrive while the app is in the foreground. */
  onMessage: Listen<PushMessage>;
  /** Messages that the user opens while the app is in the background. */
  onNotificationOpenedApp: Listen<PushMessage>;
  /** The message that launched the app. */
  getInitialNotification: () => Promise<PushMessage | undefined>;
};

const listenTo =
  (event: string): Listen<PushMessage> =>
  (listener) => {
    const handle = (sent: Event) => listener((sent as CustomEvent<PushMessage>).detail);
    window.addEventListener(event, handle);
    return () => window.removeEventListener(event, handle);
  };

/**
 * Browsers get no real push messages. Tests send them as the `detail` of a `CustomEvent` "push" or
 * "push-opened" on the window, or as JSON in sessionStorage under "push-launch".
 */
export const messaging: Messaging = {
  getPermission: async () => 'denied',
  requestPermission: async () => 'denied',
  hasPermission: async () => 0,
  getToken: async () => undefined,
  stop: async () => undefined,
  subscribeToTopic: async () => undefined,
  unsubscribeFromTopic: async () => undefined,
  onTokenRefresh: () => () => undefined,
  onMessage: listenTo('push'),
  onNotificationOpenedApp: listenTo('push-opened'),
  getInitialNotification: async () =>
    JSON.parse(tabStorage.getItem('push-launch') ?? 'null') ?? undefined,
};
