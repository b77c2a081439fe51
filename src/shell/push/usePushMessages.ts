import { useEffect, useEffectEvent, useRef } from 'react';
import { reportUnexpected } from '@/api/reportUnexpected';
import { messaging } from '@/platform/services/push';
import type { PushMessage } from '@/platform/services/push.web';
import { useAppDispatch } from '@/state/hooks';
import { refreshPaymentsThunk } from '@/state/sync/refreshPayments';
import { navigationRef } from '../routing/navigationRef';
import { openOutsideUrl } from '../routing/openOutsideUrl';
import type { InAppNotification } from '../toasts/notification';
import { PNActionTypes, PNResourceTypes, PushNotificationType } from './messageTypes';
import { getNotificationRoute } from './notificationRoute';
import { openRoute } from './openRoute';
import { readPushMessage } from './readPushMessage';
import { useNotifications } from './useNotifications';

/** Shows incoming push messages as toasts, and navigates for those that the user opens. */
export function usePushMessages(showNotification: (notification: InAppNotification) => void) {
  const dispatch = useAppDispatch();
  const { toInAppNotification } = useNotifications();
  const hasCheckedLaunch = useRef(false);

  async function receive(message: PushMessage) {
    if (message.data?.badge) return dispatch(refreshPaymentsThunk());
    showNotification(await toInAppNotification(message));
  }

  async function follow(message: PushMessage) {
    const { resource, action, url } = message.data ?? {};
    if (resource === PNResourceTypes.Url && action === PNActionTypes.Open && url) {
      await openOutsideUrl(url);
    }
    const routeData = await getNotificationRoute(dispatch, message);
    openRoute(routeData, PushNotificationType.background);
  }

  const onMessage = useEffectEvent((message: PushMessage) =>
    receive(readPushMessage(message)).catch(reportUnexpected),
  );
  const onOpenedMessage = useEffectEvent((message: PushMessage) =>
    follow(readPushMessage(message)).catch(reportUnexpected),
  );
  useEffect(() => messaging.onMessage((message) => onMessage(message)), []);
  useEffect(() => messaging.onNotificationOpenedApp((message) => onOpenedMessage(message)), []);

  return {
    checkInitialNotification: async () => {
      if (!navigationRef.isReady() || hasCheckedLaunch.current) return false;
      hasCheckedLaunch.current = true;
      const message = await messaging.getInitialNotification();
      if (message) follow(readPushMessage(message)).catch(reportUnexpected);
      return message !== undefined;
    },
  };
}
