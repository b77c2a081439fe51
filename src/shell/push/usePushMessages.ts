import { useEffect, useRef } from 'react';
import { messaging } from '@/platform/push';
import type { PushMessage } from '@/platform/push.web';
import { useAppDispatch } from '@/state/hooks';
import { refreshPaymentsThunk } from '@/state/refreshPayments';
import type { AppThunk } from '@/state/types';
import { navigationRef } from '../navigationRef';
import { openOutsideUrl } from '../openOutsideUrl';
import type { InAppNotification } from '../toasts/notification';
import { openRoute } from './openRoute';
import { toInAppNotificationThunk } from './toInAppNotificationThunk';

type Show = (notification: InAppNotification) => void;

/** Shows the push messages that arrive, and follows those that the user opens. */
export function usePushMessages(showNotification: Show) {
  const dispatch = useAppDispatch();
  const hasCheckedLaunch = useRef(false);

  useEffect(
    () => messaging.onMessage((message) => dispatch(receiveThunk(message, showNotification))),
    [dispatch, showNotification],
  );
  useEffect(
    () => messaging.onNotificationOpenedApp((message) => dispatch(followThunk(message))),
    [dispatch],
  );

  return {
    checkInitialNotification: async () => {
      if (!navigationRef.isReady() || hasCheckedLaunch.current) return false;
      hasCheckedLaunch.current = true;
      const message = await messaging.getInitialNotification();
      if (message) dispatch(followThunk(message));
      return message !== undefined;
    },
  };
}

const receiveThunk =
  (message: PushMessage, showNotification: Show): AppThunk =>
  async (dispatch) => {
    if (message.data?.badge) return dispatch(refreshPaymentsThunk());
    showNotification(await dispatch(toInAppNotificationThunk(message)));
  };

const followThunk =
  (message: PushMessage): AppThunk =>
  async (dispatch) => {
    const { routeData, url } = await dispatch(toInAppNotificationThunk(message));
    const { resource, action } = message.data ?? {};
    if (resource === 'url' && action === 'open' && url) await openOutsideUrl(url);
    openRoute(routeData, 'background');
  };
