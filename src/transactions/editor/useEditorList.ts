import { useState } from 'react';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useGetListInfo } from '@/lists/useGetListInfo';
import { listAlphabeticSortedAvailableMembersSelector } from '@/members/selectors';
import { useAppSelector } from '@/state/hooks';
import { useDelayedFocusEffect } from '@/state/sync/useDelayedFocusEffect';
import { toGenericListMember } from '@/state/transactions/genericListTransaction';
import { useStableCallback } from '@/state/useStableCallback';

/**
 * The stored list and its members in display order. Both are refetched in the background, together
 * with what `fetchItem` fetches.
 */
export function useEditorList(listId: string, fetchItem?: () => Promise<unknown>) {
  const userId = useAppSelector(({ user }) => user.id);
  const [getListInfo, { data, loading }] = useGetListInfo(listId, userId);
  const containers = useAppSelector((state) =>
    listAlphabeticSortedAvailableMembersSelector(state, listId, userId),
  );
  const [hasTried, setHasTried] = useState(false);

  const fetchList = useStableCallback(() => {
    Promise.all([
      getListInfo().catch(reportUnexpected),
      fetchItem?.().catch(reportUnexpected),
    ]).then(() => setHasTried(true));
  });
  useDelayedFocusEffect(fetchList, { delay: 0 });

  return {
    list: data.listContainer?.list,
    members: containers.flatMap((container) => toGenericListMember(container) ?? []),
    /** A fetch has ended, so whatever is still missing needs another one. */
    hasFetched: hasTried && !loading,
    fetchList,
  };
}
