import { type PropsWithChildren, useLayoutEffect, useRef, useState } from 'react';
import { useTranslation } from '@/localisation/useTranslation';
import { useIsSameUser } from '@/state/useIsSameUser';
import { useStableCallback } from '@/state/useStableCallback';
import { ActionStartContext } from '@/ui/ActionStartContext';
import { usePushMessages } from '../push/usePushMessages';
import { type InAppNotification, NotificationStyle } from './notification';
import { NotificationToastContext } from './useNotificationToast';

/** A toast that is younger than this may belong to the press that also opened a screen. */
const NEW_MS = 1000;

/** Holds the state of `NotificationToast`: success and failure messages, and push messages. */
export function NotificationToastProvider({ children }: PropsWithChildren) {
  const { t } = useTranslation();
  const [notification, setNotification] = useState<InAppNotification>();
  const [visible, setVisible] = useState(false);
  const shownAt = useRef(0);
  const isSameUser = useIsSameUser();

  function showNotification(next: InAppNotification) {
    if (!isSameUser()) return;
    // A closing screen can ask for it just before the change of screens hides the old toast.
    shownAt.current = Date.now();
    setNotification(next);
    setVisible(true);
  }
  // Again once it shows: on a slow device, the screen that opens with it takes a while.
  useLayoutEffect(() => {
    if (notification) shownAt.current = Date.now();
  }, [notification]);

  const hideFailure = useStableCallback(() => {
    if (notification?.style === NotificationStyle.fail) setVisible(false);
  });

  const { checkInitialNotification } = usePushMessages(showNotification);

  return (
    <NotificationToastContext
      value={{
        notification,
        visible,
        setVisible,
        showNotification,
        showSuccess: (body) => showNotification({ style: NotificationStyle.success, body }),
        // The server can refuse something with an empty message.
        showFailure: (body) =>
          showNotification({ style: NotificationStyle.fail, body: body || t('toasts.error') }),
        hideOldToast() {
          if (Date.now() - shownAt.current > NEW_MS) setVisible(false);
        },
        checkInitialNotification,
      }}
    >
      <ActionStartContext value={hideFailure}>{children}</ActionStartContext>
    </NotificationToastContext>
  );
}
