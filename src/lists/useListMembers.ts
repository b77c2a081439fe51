import { reportUnexpected } from '@/api/reportUnexpected';
import { fetchAllListMembersThunk, leaveListThunk } from '@/members/thunks';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { getListMemberThunk, isOnListThunk } from '@/state/sync/recordThunks';
import { useMutation } from '@/state/useMutation';

/** Unused. The screens dispatch the thunks themselves. `loading` does not cover `isOnList`. */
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
    /** Resolves to whether it succeeded. */
    leaveList: (listId: string, anonymise: boolean) =>
      leave(listId, userId, anonymise).then(
        () => true,
        (error) => {
          reportUnexpected(error);
          return false;
        },
      ),
    /** Resolves to undefined when the request fails. */
    isOnList: (listId: string) => dispatch(isOnListThunk(listId)).catch(reportUnexpected),
  };
}
