import { useCallback, useState } from 'react';
import { isNetworkError, UnauthorizedError } from '@/api/errors';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { useAppSelector } from '@/state/hooks';
import { useDelayedFocusEffect, whenIdle } from '@/state/sync/useDelayedFocusEffect';
import { useStableCallback } from '@/state/useStableCallback';
import { failureText } from '../failureText';
import { useGetListInfo } from '../useGetListInfo';

/** Loads the list and the user's member record for the list screen, and keeps them up to date. */
export function useFreshList(listId: string, closeWithFailure: (message: string) => void) {
  const { t } = useTranslation();
  const userId = useAppSelector((state) => state.user.id);
  const [fetch, { data, loading }] = useGetListInfo(listId, userId);
  const { listContainer, listMemberContainer, localSync } = data;
  const { isInitialized, needsSync } = localSync;
  const [hasFinished, setHasFinished] = useState(false);

  // After a failed fetch, what other screens have stored is better than nothing.
  const shown =
    listContainer && listMemberContainer && (isInitialized || hasFinished)
      ? { list: listContainer.list, member: listMemberContainer.member }
      : undefined;

  const handleFailure = useStableCallback((error: unknown) => {
    reportUnexpected(error);
    const mustClose = error instanceof UnauthorizedError || (!shown && !isNetworkError(error));
    if (mustClose) closeWithFailure(failureText(error, t));
  });
  const refresh = useStableCallback(() =>
    fetch()
      .catch(handleFailure)
      .finally(() => setHasFinished(true)),
  );
  useDelayedFocusEffect(
    useCallback(() => whenIdle(refresh), [refresh]),
    { delay: shown && isInitialized && !needsSync ? 5000 : 100, shouldRunOnFocus: needsSync },
  );

  return { shown, hasFailed: hasFinished && !loading, retry: refresh };
}
