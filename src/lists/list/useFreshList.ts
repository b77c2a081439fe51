import { useCallback, useState } from 'react';
import { isNetworkError, UnauthorizedError } from '@/api/errors';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { useAppSelector } from '@/state/hooks';
import { useDelayedFocusEffect, whenIdle } from '@/state/sync/useDelayedFocusEffect';
import { useStableCallback } from '@/state/useStableCallback';
import { failureText } from '../failureText';
import { useGetListInfo } from '../useGetListInfo';

/**
 * Keeps the list and its members up to date for the list screen. The lists tab has usually stored
 * the list, so a first opening shows its name, picture and tabs at once.
 */
export function useFreshList(listId: string, closeWithFailure: (message: string) => void) {
  const { t } = useTranslation();
  const userId = useAppSelector((state) => state.user.id);
  const [fetch, { data, loading }] = useGetListInfo(listId, userId);
  const { isInitialized, needsSync } = data.localSync;
  const [hasFinished, setHasFinished] = useState(false);
  const list = data.listContainer?.list;

  const handleFailure = useStableCallback((error: unknown) => {
    reportUnexpected(error);
    const mustClose = error instanceof UnauthorizedError || (!list && !isNetworkError(error));
    if (mustClose) closeWithFailure(failureText(error, t));
  });
  const refresh = useStableCallback(() =>
    fetch()
      .catch(handleFailure)
      .finally(() => setHasFinished(true)),
  );
  useDelayedFocusEffect(
    useCallback(() => whenIdle(refresh), [refresh]),
    { delay: list && isInitialized && !needsSync ? 5000 : 100, shouldRunOnFocus: needsSync },
  );

  return {
    list,
    member: data.listMemberContainer?.member,
    hasFailed: hasFinished && !loading,
    retry: refresh,
  };
}
