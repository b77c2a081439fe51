import type { ReactNode } from 'react';
import { useLogout } from '@/account/useLogout';
import { useAlert } from '@/ui/dialogs/useAlert';
import { DirectErrorHandlerContext } from '../errors/DirectErrorHandlerContext';
import { NotificationStyle } from '../toasts/notification';
import { useNotificationToast } from '../toasts/useNotificationToast';

export function DirectErrorHandlerProvider({ children }: { children: ReactNode }) {
  const { showNotification } = useNotificationToast();
  const { showError } = useAlert();
  const { logout } = useLogout();
  return (
    <DirectErrorHandlerContext
      value={{
        showNotification: (body) => showNotification({ style: NotificationStyle.fail, body }),
        showAlert: showError,
        logout: () => logout(false),
      }}
    >
      {children}
    </DirectErrorHandlerContext>
  );
}
