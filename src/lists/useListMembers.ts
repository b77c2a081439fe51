import { fetchAllListMembersThunk, leaveListThunk } from '@/members/thunks';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { getListMemberThunk, isOnListThunk } from '@/state/sync/recordThunks';
import { useMutation } from '@/state/useMutation';

/** What screens do about the members of a list. `loading` leaves out `isOnList`. */
export function useListMembers() {
  const dispatch = useAppDispatch();
  const userId = useAppSelector(({ user }) => user.id);
  const [getMember, member] = useMutation(getListMemberThunk);
  const [getAllListMembers, members] = useMutation(fetchAllListMembersThunk);
  const [leave, leaving] = useMutation(leaveListThunk);

  return {
    loading: member.loading || members.loading || leaving.loading,
    getMember,
    getAllListMembers,
    /** Tells whether it worked. */
    leaveList: (listId: string, anonymise: boolean) =>
      leave(listId, userId, anonymise).then(
        () => true,
        () => false,
      ),
    /** Nothing when that can't be found out. */
    isOnList: (listId: string) => dispatch(isOnListThunk(listId)).catch(() => undefined),
  };
}
