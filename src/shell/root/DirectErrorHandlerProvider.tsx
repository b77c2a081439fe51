import type { ReactNode } from 'react';
import { useStore } from 'react-redux';
import { useLogout } from '@/account/useLogout';
import type { RootState } from '@/state/types';
import { useAlert } from '@/ui/dialogs/useAlert';
import { DirectErrorHandlerContext } from '../errors/DirectErrorHandlerContext';
import { useNotificationToast } from '../toasts/useNotificationToast';

export function DirectErrorHandlerProvider({ children }: { children: ReactNode }) {
  const { showFailure } = useNotificationToast();
  const { showError } = useAlert();
  const { logout } = useLogout();
  const { getState } = useStore<RootState>();
  return (
    <DirectErrorHandlerContext
      value={{
        showNotification: showFailure,
        showAlert: showError,
        // While nobody is signed in there is nothing to end but a sign-in that is under way.
        logout: async () => getState().user.id !== '' && logout(false),
      }}
    >
      {children}
    </DirectErrorHandlerContext>
  );
}
