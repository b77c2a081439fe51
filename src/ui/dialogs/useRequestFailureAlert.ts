import { ZelvantoError } from '@/api/errors';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useAlert } from './useAlert';

/** Shows the server's message about a failed request in an alert, or else the network error. */
export function useRequestFailureAlert() {
  const { showAlert, showError } = useAlert();
  return (error: unknown) => {
    reportUnexpected(error);
    if (error instanceof ZelvantoError) showError(error.message);
    else showAlert('dialog.network_error');
  };
}
