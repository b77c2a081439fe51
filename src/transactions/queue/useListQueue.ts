import type { PickedImage } from '@/platform/pictures/imagePicker';
import { useAppDispatch } from '@/state/hooks';
import type { ListTransactionRequest } from '@/state/transactions/queueEntries';
import { queueChange, queueNewTransaction } from '../queueThunks';

/** Adds a user's new transactions and edits to the offline queue; see `queueThunks`. */
export function useListQueue(listId: string, userId: string) {
  const dispatch = useAppDispatch();
  return {
    createListQueueTransaction: (request: ListTransactionRequest, picture?: PickedImage) =>
      dispatch(queueNewTransaction(listId, userId, request, picture)),
    queueEditTransaction: (request: ListTransactionRequest, picture?: PickedImage | null) =>
      dispatch(queueChange(listId, userId, request, picture)),
  };
}
