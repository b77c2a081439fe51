import { createContext, use } from 'react';
import type { InAppNotification } from './notification';

type NotificationToast = {
  /** The last notification. It is kept after the toast hides. */
  notification?: InAppNotification;
  visible: boolean;
  setVisible: (visible: boolean) => void;
  showNotification: (notification: InAppNotification) => void;
  showSuccess: (body: string) => void;
  showFailure: (body: string) => void;
  /** Hides a toast that was there before the current press, so that it doesn't cover a new screen. */
  hideOldToast: () => void;
  /** Opens the push message that launched the app, only once. Returns whether there was one. */
  checkInitialNotification: () => Promise<boolean>;
};

export const NotificationToastContext = createContext<NotificationToast>({
  visible: false,
  setVisible: () => undefined,
  showNotification: () => undefined,
  showSuccess: () => undefined,
  showFailure: () => undefined,
  hideOldToast: () => undefined,
  checkInitialNotification: async () => false,
});

export const useNotificationToast = () => use(NotificationToastContext);
