import { uniq } from 'es-toolkit/array';
import type { ListSearchListItemContainer } from '@/api/records/listItems';
import { reportUnexpected } from '@/api/reportUnexpected';
import { hasListMembersSelector, listMemberSelector } from '@/members/selectors';
import { getListMemberThunk } from '@/state/sync/recordThunks';
import { getListSearchListItem } from '@/state/transactions/listSearchRecords';
import type { AppThunk } from '@/state/types';

function memberIdsOf(container: ListSearchListItemContainer) {
  const item = getListSearchListItem(container);
  if (!('shares' in item)) return [item.beneficiary_id, item.payer_id];
  return [
    'payed_by_id' in item ? item.payed_by_id : item.received_by_id,
    ...item.shares.map(({ share }) => share.member_id),
  ];
}

/**
 * Fetches the members that these items name and the store lacks, usually removed ones. Never
 * rejects: a member that can't be read is skipped.
 */
export const fetchMissingMembers =
  (listId: string, items: ListSearchListItemContainer[]): AppThunk =>
  async (dispatch, getState) => {
    const state = getState();
    // Storing a few members would make the list look as if all its members were loaded.
    if (!hasListMembersSelector(state, listId)) return;

    const missing = uniq(items.flatMap(memberIdsOf)).filter(
      (id) => !listMemberSelector(state, listId, id),
    );
    await Promise.all(
      missing.map((id) => dispatch(getListMemberThunk(listId, id)).catch(reportUnexpected)),
    );
  };
