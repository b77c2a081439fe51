import * as Notifications from 'expo-notifications';
import type { Messaging, PushData, PushMessage, PushPermission } from './push.web';

const LIMITED = Notifications.IosAuthorizationStatus.PROVISIONAL;

const permissionOf = ({
  status,
  ios,
}: Notifications.NotificationPermissionsStatus): PushPermission =>
  ios?.status === LIMITED ? 'limited' : status;

const getPermission = async () => permissionOf(await Notifications.getPermissionsAsync());

const messageOf = ({ request }: Notifications.Notification): PushMessage => {
  const { title, body, data } = request.content;
  // On iOS the server's data fields are only in the raw payload.
  const raw = request.trigger && 'payload' in request.trigger ? request.trigger.payload : undefined;
  return {
    notification: { title: title ?? undefined, body: body ?? undefined },
    data: (raw ?? data ?? undefined) as PushData | undefined,
  };
};

const launching = Notifications.getLastNotificationResponse()?.notification;
let unopened = launching;

let lastToken: string | undefined;

export const messaging: Messaging = {
  getPermission,
  requestPermission: async () =>
    permissionOf(
      await Notifications.requestPermissionsAsync({
        ios: {
          allowAlert: true,
          allowBadge: true,
          allowSound: true,
          allowDisplayInCarPlay: true,
        },
      }),
    ),
  hasPermission: async () => Number(['granted', 'limited'].includes(await getPermission())),
  // There is no token on some simulators, or on Android without a configured push service.
  getToken: () =>
    Notifications.getDevicePushTokenAsync().then(
      ({ data }) => String(data),
      () => undefined,
    ),
  async stop() {
    await Promise.allSettled([
      // Android needs a connection for this, and a push service.
      Notifications.unregisterForNotificationsAsync(),
      Notifications.dismissAllNotificationsAsync(),
    ]);
  },
  subscribeToTopic: Notifications.subscribeToTopicAsync,
  unsubscribeFromTopic: Notifications.unsubscribeFromTopicAsync,
  onTokenRefresh(listener) {
    const subscription = Notifications.addPushTokenListener(({ data }) => {
      const token = String(data);
      // The listener also fires each time the app requests the token, even if it is unchanged.
      if (token !== lastToken) listener(token);
      lastToken = token;
    });
    return () => subscription.remove();
  },
  onMessage(listener) {
    const subscription = Notifications.addNotificationReceivedListener((notification) =>
      listener(messageOf(notification)),
    );
    return () => subscription.remove();
  },
  onNotificationOpenedApp(listener) {
    const subscription = Notifications.addNotificationResponseReceivedListener(
      ({ notification }) => {
        // The notification that launched the app also fires this listener; skip it.
        const isNew = notification.request.identifier !== launching?.request.identifier;
        if (isNew) listener(messageOf(notification));
      },
    );
    return () => subscription.remove();
  },
  // Only once: Android can mount the app anew without loading its code again.
  getInitialNotification: async () => {
    const notification = unopened;
    unopened = undefined;
    return notification && messageOf(notification);
  },
};
