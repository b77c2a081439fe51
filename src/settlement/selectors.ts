import { selectListBalanceById } from '@/state/slices/listBalances';
import type { RootState } from '@/state/types';

/** The totals of the member who is this user. */
export const getListBalanceUserSelector = (state: RootState, listId: string, userId: string) =>
  selectListBalanceById(state, listId)?.member_totals.find(
    ({ member_total }) => member_total.member.user?.user.id === userId,
  );
