import { useIsOpen } from '@/state/useIsOpen';
import { isFormOpen } from '../routing/navigationRef';
import { useNotificationToast } from './useNotificationToast';

/**
 * Tells that something was saved, sent or deleted, which lists show too. Says nothing if its screen was
 * closed before that and a form is open: the toast would seem to mean that one, which is still unsent.
 */
export function useSuccessToast() {
  const { showSuccess } = useNotificationToast();
  const isOpen = useIsOpen();
  return (body: string) => {
    if (isOpen() || !isFormOpen()) showSuccess(body);
  };
}
