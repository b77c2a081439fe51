import { useCallback } from 'react';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useAppSelector } from '@/state/hooks';
import { useDelayedFocusEffect, whenIdle } from '@/state/sync/useDelayedFocusEffect';
import { useGetListInfo } from '../useGetListInfo';

type Options = {
  /** Milliseconds before the first refetch, unless the stored list is stale or missing. */
  delay: number;
  refetchesStaleOnFocus?: boolean;
};

/** The stored list and the user's member in it, refetched in the background. */
export function useRefreshedList(
  listId: string,
  { delay, refetchesStaleOnFocus = false }: Options,
) {
  const userId = useAppSelector(({ user }) => user.id);
  const [fetch, { data }] = useGetListInfo(listId, userId);
  const { isInitialized, needsSync } = data.localSync;
  useDelayedFocusEffect(
    useCallback(() => whenIdle(() => fetch().catch(reportUnexpected)), [fetch]),
    {
      delay: isInitialized && !needsSync ? delay : 100,
      shouldRunOnFocus: refetchesStaleOnFocus && needsSync,
    },
  );
  return { list: data.listContainer?.list, ownMember: data.listMemberContainer };
}
