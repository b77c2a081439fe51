import type { CallOptions } from '@/api/client';
import { UnauthorizedError } from '@/api/errors';
import type { ListContainer } from '@/api/records/lists';
import { addOrUpdateListMembers } from '../slices/listMembers';
import { selectList, upsertList } from '../slices/lists';
import { addOrUpdatePayableItem } from '../slices/payableItems';
import type { AppThunk } from '../types';
import { fetchAndStore, type Request } from './fetchAndStore';
import { syncKeyForList, syncKeyForSinglePaymentRequest } from './syncKeys';

export const getListMemberThunk = (listId: string, memberId: string, options?: CallOptions) =>
  fetchAndStore({
    request: ({ getListMemberApi }) => getListMemberApi(memberId, options),
    select: ({ listMembers }) =>
      listMembers[listId]?.available[memberId] ?? listMembers[listId]?.deleted[memberId],
    store: (container) => addOrUpdateListMembers({ listId, data: [container] }),
  });

export const getSinglePaymentRequestThunk = (id: string, options?: CallOptions) =>
  fetchAndStore({
    key: syncKeyForSinglePaymentRequest(id),
    request: ({ getSinglePaymentRequestApi }) => getSinglePaymentRequestApi(id, options),
    select: ({ payableItems }) => {
      const stored = payableItems.entities[id];
      return stored && 'single_payment_request' in stored ? stored : undefined;
    },
    store: (container) => addOrUpdatePayableItem(container),
  });

export const fetchList = (listId: string, request: Request<ListContainer>) =>
  fetchAndStore({
    key: syncKeyForList(listId),
    request,
    select: (state) => selectList(state, listId),
    store: (container) => upsertList({ container }),
  });

/** Whether the user may still see the list. */
export const isOnListThunk =
  (listId: string): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    try {
      await dispatch(fetchList(listId, ({ getListApi }) => getListApi(listId, false, false)));
      return true;
    } catch (error) {
      if (error instanceof UnauthorizedError) return false;
      throw error;
    }
  };
