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

/** "limited" messages arrive without a sound. */
export type PushPermission = 'granted' | 'limited' | 'denied' | 'undetermined';

type Listen<Value> = (listener: (value: Value) => void) => () => void;

export type Messaging = {
  getPermission: () => Promise<PushPermission>;
  requestPermission: () => Promise<PushPermission>;
  /** Above 0 when the app may notify. */
  hasPermission: () => Promise<number>;
  /** Nothing where the device can't have a token. */
  getToken: () => Promise<string | undefined>;
  deleteToken: () => Promise<void>;
  /** Everybody who has subscribed to a topic gets its messages. Not every device can. */
  subscribeToTopic: (topic: string) => Promise<unknown>;
  unsubscribeFromTopic: (topic: string) => Promise<unknown>;
  onTokenRefresh: Listen<string>;
  /** Messages that arrive while the app is in front. */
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
 * Nobody sends messages to a browser, except tests: as the `detail` of a `CustomEvent` "push" or
 * "push-opened" on the window, or as JSON in the session storage under "push-launch".
 */
export const messaging: Messaging = {
  getPermission: async () => 'denied',
  requestPermission: async () => 'denied',
  hasPermission: async () => 0,
  getToken: async () => undefined,
  deleteToken: async () => undefined,
  subscribeToTopic: async () => undefined,
  unsubscribeFromTopic: async () => undefined,
  onTokenRefresh: () => () => undefined,
  onMessage: listenTo('push'),
  onNotificationOpenedApp: listenTo('push-opened'),
  getInitialNotification: async () =>
    JSON.parse(sessionStorage.getItem('push-launch') ?? 'null') ?? undefined,
};
