import { NotificationStyle } from './notification';
import { useNotificationToast } from './useNotificationToast';

/** For forms whose failures show as a toast, unless a field shows them already. */
export function useFormFailureToast() {
  const { showNotification } = useNotificationToast();
  return (_token: string, message: string, isFieldError: boolean) => {
    if (!isFieldError) showNotification({ style: NotificationStyle.fail, body: message });
  };
}
