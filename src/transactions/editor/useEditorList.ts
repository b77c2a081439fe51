import { useEffect, useEffectEvent, useState } from 'react';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useGetListInfo } from '@/lists/useGetListInfo';
import { listAlphabeticSortedAvailableMembersSelector } from '@/members/selectors';
import { useAppSelector } from '@/state/hooks';
import { toGenericListMember } from '@/state/transactions/genericListTransaction';

/** The list and its members in display order. They are fetched if the store lacks them. */
export function useEditorList(listId: string) {
  const userId = useAppSelector(({ user }) => user.id);
  const [getListInfo, { data, loading }] = useGetListInfo(listId, userId);
  const containers = useAppSelector((state) =>
    listAlphabeticSortedAvailableMembersSelector(state, listId, userId),
  );
  const [hasTried, setHasTried] = useState(false);

  const fetchList = () =>
    getListInfo()
      .catch(reportUnexpected)
      .then(() => setHasTried(true));
  const fetchIfMissing = useEffectEvent(() => {
    if (!data.localSync.isInitialized || containers.length === 0) fetchList();
  });
  useEffect(() => fetchIfMissing(), []);

  return {
    list: data.listContainer?.list,
    members: containers.flatMap((container) => toGenericListMember(container) ?? []),
    /** A fetch has ended, so whatever is still missing needs another one. */
    hasFetched: hasTried && !loading,
    fetchList,
  };
}
