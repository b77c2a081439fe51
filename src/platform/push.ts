import * as Notifications from 'expo-notifications';
import type { Messaging, PushData, PushMessage, PushPermission } from './push.web';

const LIMITED = Notifications.IosAuthorizationStatus.PROVISIONAL;

const permissionOf = ({
  status,
  ios,
}: Notifications.NotificationPermissionsStatus): PushPermission =>
  ios?.status === LIMITED ? 'limited' : status;

const messageOf = ({ request }: Notifications.Notification): PushMessage => {
  const { title, body, data } = request.content;
  return {
    notification: { title: title ?? undefined, body: body ?? undefined },
    data: data as PushData | undefined,
  };
};

const launching = Notifications.getLastNotificationResponse()?.notification;

export const messaging: Messaging = {
  getPermission: async () => permissionOf(await Notifications.getPermissionsAsync()),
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
  // Simulators have no token, nor has Android without the account of a push service.
  getToken: () =>
    Notifications.getDevicePushTokenAsync().then(
      ({ data }) => String(data),
      () => undefined,
    ),
  deleteToken: () => Notifications.unregisterForNotificationsAsync(),
  onTokenRefresh(listener) {
    const subscription = Notifications.addPushTokenListener(({ data }) => listener(String(data)));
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
        // The message that launched the app is reported here once more.
        const isNew = notification.request.identifier !== launching?.request.identifier;
        if (isNew) listener(messageOf(notification));
      },
    );
    return () => subscription.remove();
  },
  getInitialNotification: async () => launching && messageOf(launching),
};
