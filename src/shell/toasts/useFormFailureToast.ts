import { useNotificationToast } from './useNotificationToast';

/** For forms whose failures show as a toast, unless a field shows them already. */
export function useFormFailureToast() {
  const { showFailure } = useNotificationToast();
  return (_token: string, message: string, isFieldError: boolean) => {
    if (!isFieldError) showFailure(message);
  };
}
