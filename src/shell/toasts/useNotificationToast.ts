import { createContext, use } from 'react';
import type { InAppNotification } from './notification';

type NotificationToast = {
  /** What was shown last. It stays when the toast goes. */
  notification?: InAppNotification;
  visible: boolean;
  setVisible: (visible: boolean) => void;
  showNotification: (notification: InAppNotification) => void;
  showSuccess: (body: string) => void;
  showFailure: (body: string) => void;
  /** Follows the push message that launched the app, once. Tells whether there was one. */
  checkInitialNotification: () => Promise<boolean>;
};

export const NotificationToastContext = createContext<NotificationToast>({
  visible: false,
  setVisible: () => undefined,
  showNotification: () => undefined,
  showSuccess: () => undefined,
  showFailure: () => undefined,
  checkInitialNotification: async () => false,
});

export const useNotificationToast = () => use(NotificationToastContext);
