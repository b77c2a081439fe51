import { type PropsWithChildren, useEffect, useState } from 'react';
import { openOutsideUrl } from '../openOutsideUrl';
import { openRoute } from '../push/openRoute';
import { usePushMessages } from '../push/usePushMessages';
import { NotificationToast } from './NotificationToast';
import type { InAppNotification } from './notification';
import { NotificationToastContext } from './useNotificationToast';

const SHOWN_MS = 5000;

/** Shows toasts above its children. */
export function NotificationToastProvider({ children }: PropsWithChildren) {
  const [notification, setNotification] = useState<InAppNotification>();
  const [visible, setVisible] = useState(false);

  // A toast that replaces another one goes when that one would have gone.
  useEffect(() => {
    if (!visible) return;
    const timer = setTimeout(() => setVisible(false), SHOWN_MS);
    return () => clearTimeout(timer);
  }, [visible]);

  function showNotification(next: InAppNotification) {
    setNotification(next);
    setVisible(true);
  }

  const { checkInitialNotification } = usePushMessages(showNotification);

  function follow({ routeData, url }: InAppNotification) {
    setVisible(false);
    if (!openRoute(routeData, 'foreground') && url) openOutsideUrl(url);
  }

  return (
    <NotificationToastContext value={{ showNotification, checkInitialNotification }}>
      {children}
      <NotificationToast
        notification={visible ? notification : undefined}
        onPress={follow}
        onDismiss={() => setVisible(false)}
      />
    </NotificationToastContext>
  );
}
