import { NotFoundError, UnauthorizedError } from '@/api/errors';
import { useTranslation } from '@/localisation/useTranslation';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { useStableCallback } from '@/state/useStableCallback';
import { failureText } from '../failureText';
import { useListTab } from './ListTabContext';

type Fetch = (page: number, reset: boolean) => Promise<unknown>;

/**
 * Makes a tab's `onFetch` for `useListState`. Lost access closes the list screen; other failures
 * show a toast only after a pull to refresh. The requests must be `handledByCaller`.
 */
export function useListTabFetch(fetch: Fetch) {
  const { t } = useTranslation();
  const { showFailure } = useNotificationToast();
  const { closeWithFailure } = useListTab();

  return useStableCallback<Parameters<Fetch>, Promise<void>>(async (page, reset) => {
    try {
      await fetch(page, reset);
    } catch (error) {
      const hasLostAccess = error instanceof UnauthorizedError || error instanceof NotFoundError;
      if (hasLostAccess) closeWithFailure(failureText(error, t));
      else if (reset) showFailure(failureText(error, t));
      throw error;
    }
  });
}
