import { createContext, useContext } from 'react';
import type { InAppNotification } from './notification';

type NotificationToast = {
  showNotification: (notification: InAppNotification) => void;
  /** Follows the push message that launched the app, once. Tells whether there was one. */
  checkInitialNotification: () => Promise<boolean>;
};

export const NotificationToastContext = createContext<NotificationToast>({
  showNotification: () => undefined,
  checkInitialNotification: async () => false,
});

export const useNotificationToast = () => useContext(NotificationToastContext);
