import { useNotificationToast } from './useNotificationToast';

/** A form's `onError` that shows a toast, unless a field already shows the error. */
export function useFormFailureToast() {
  const { showFailure } = useNotificationToast();
  return (_token: string, message: string, isFieldError: boolean) => {
    if (!isFieldError) showFailure(message);
  };
}
