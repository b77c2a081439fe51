import type { ReactNode } from 'react';
import { useLogout } from '@/account/useLogout';
import { useAlert } from '@/ui/dialogs/useAlert';
import { DirectErrorHandlerContext } from '../errors/DirectErrorHandlerContext';
import { useNotificationToast } from '../toasts/useNotificationToast';

export function DirectErrorHandlerProvider({ children }: { children: ReactNode }) {
  const { showFailure } = useNotificationToast();
  const { showError } = useAlert();
  const { logout } = useLogout();
  return (
    <DirectErrorHandlerContext
      value={{
        showNotification: showFailure,
        showAlert: showError,
        logout: () => logout(false),
      }}
    >
      {children}
    </DirectErrorHandlerContext>
  );
}
