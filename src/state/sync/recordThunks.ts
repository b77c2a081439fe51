import { NotModifiedError, UnauthorizedError } from '@/api/errors';
import type { ListMemberContainer } from '@/api/records/members';
import type { SinglePaymentRequestPayableItemContainer } from '@/api/records/payables';
import { addOrUpdateListMembers } from '../slices/listMembers';
import { upsertList } from '../slices/lists';
import { updateData } from '../slices/localSync';
import { addOrUpdatePayableItem } from '../slices/payableItems';
import type { AppThunk } from '../types';
import { syncKeyForList, syncKeyForSinglePaymentRequest } from './syncKeys';

// Each thunk fetches and stores one record. After a 304 it uses the record in the store.

export const getListMemberThunk =
  (listId: string, memberId: string): AppThunk<Promise<ListMemberContainer | undefined>> =>
  async (dispatch, getState, { getListMemberApi }) => {
    try {
      const container = await getListMemberApi(memberId);
      dispatch(addOrUpdateListMembers({ listId, data: [container] }));
      return container;
    } catch (error) {
      if (!(error instanceof NotModifiedError)) throw error;
      const members = getState().listMembers[listId];
      return members?.available[memberId] ?? members?.deleted[memberId];
    }
  };

export const getSinglePaymentRequestThunk =
  (id: string): AppThunk<Promise<SinglePaymentRequestPayableItemContainer | undefined>> =>
  async (dispatch, getState, { getSinglePaymentRequestApi }) => {
    try {
      const container = await getSinglePaymentRequestApi(id);
      dispatch(addOrUpdatePayableItem(container));
      dispatch(updateData({ key: syncKeyForSinglePaymentRequest(id), needsSync: false }));
      return container;
    } catch (error) {
      if (!(error instanceof NotModifiedError)) throw error;
      const stored = getState().payableItems.entities[id];
      return stored && 'single_payment_request' in stored ? stored : undefined;
    }
  };

/** Whether the user may still see the list. */
export const isOnListThunk =
  (listId: string): AppThunk<Promise<boolean>> =>
  async (dispatch, _getState, { getListApi }) => {
    try {
      dispatch(upsertList({ container: await getListApi(listId, false, false) }));
    } catch (error) {
      if (error instanceof UnauthorizedError) return false;
      if (!(error instanceof NotModifiedError)) throw error;
    }
    dispatch(updateData({ key: syncKeyForList(listId), isInitialized: true, needsSync: false }));
    return true;
  };
