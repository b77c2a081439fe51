import { useEffect, useState } from 'react';
import type { SplitTemplate } from '@/api/records/splitTemplates';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { hasListMembersSelector, listMemberSelector } from '../selectors';
import { fetchAllListMembersThunk } from '../thunks';

/**
 * Fetches the list's members if the store has none, or lacks one of the group's. The form takes its
 * rows from the store once, and saving it would drop a member who has no row.
 */
export function useGroupMembers(listId: string, group?: SplitTemplate) {
  const dispatch = useAppDispatch();
  const shares = group?.split_template.shares ?? [];
  const areStored = useAppSelector(
    (state) =>
      hasListMembersSelector(state, listId) &&
      shares.every(({ share }) => listMemberSelector(state, listId, share.member_id)),
  );
  const [status, setStatus] = useState<'loading' | 'failed' | 'ready'>(
    areStored ? 'ready' : 'loading',
  );

  useEffect(() => {
    if (status !== 'loading') return;
    dispatch(fetchAllListMembersThunk(listId, false)).then(
      () => setStatus('ready'),
      (error) => {
        reportUnexpected(error);
        setStatus('failed');
      },
    );
  }, [dispatch, listId, status]);

  return { status, retry: () => setStatus('loading') };
}
