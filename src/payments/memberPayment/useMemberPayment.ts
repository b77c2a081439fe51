/*
 * Gathers what a payment between two members needs and fetches only the parts that aren't there
 * yet. The effect starts the requests, the selectors deliver what has arrived, and the result
 * stays undefined until the list and both members are present.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useGetListInfo } from '@/lists/useGetListInfo';
import { listMemberSelector } from '@/members/selectors';
import { getCurrentListMemberThunk } from '@/members/thunks';
import { getListBalancesThunk } from '@/settlement/thunks';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { getListMemberThunk } from '@/state/sync/recordThunks';

export type MemberPayment = NonNullable<ReturnType<typeof useMemberPayment>>;

/** The list, the user's own member and the other one; undefined while some of it is fetched. */
export function useMemberPayment(
  listId: string,
  memberId: string,
  onError: (error: unknown) => void,
) {
  const dispatch = useAppDispatch();
  const userId = useAppSelector(({ user }) => user.id);
  const [getListInfo, { data }] = useGetListInfo(listId, userId);
  const list = data.listContainer?.list;
  const own = data.listMemberContainer?.member;
  const other = useAppSelector((state) => listMemberSelector(state, listId, memberId)?.member);
  const hasList = Boolean(list) && data.localSync.isInitialized;
  // With an initialized list at hand, only a missing member can delay the result. Otherwise this
  // holds it back until the balances are in too, even if the list and both members turn up sooner.
  const [isLoading, setIsLoading] = useState(!hasList);

  const fetchMissing = useEffectEvent((id: string) =>
    Promise.all([
      !hasList && getListInfo(),
      !hasList && dispatch(getListBalancesThunk(listId)),
      !own && dispatch(getCurrentListMemberThunk(listId, userId)),
      !other && dispatch(getListMemberThunk(listId, id)),
    ]),
  );
  const fail = useEffectEvent(onError);

  useEffect(() => {
    let isCurrent = true;
    // A failure that comes after unmounting, or for an earlier `memberId`, is dropped.
    fetchMissing(memberId).then(
      () => setIsLoading(false),
      (error) => isCurrent && fail(error),
    );
    return () => {
      isCurrent = false;
    };
  }, [memberId]);

  return !isLoading && list && own && other ? { list, own, other } : undefined;
}
