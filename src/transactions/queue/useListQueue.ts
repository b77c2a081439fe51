import type { PickedImage } from '@/platform/pictures/imagePicker';
import { useAppDispatch } from '@/state/hooks';
import type { ListTransactionRequest } from '@/state/transactions/queueEntries';
import { queueChange, queueNewTransaction } from '../queueThunks';

/** Keeps what a user does to a list until it can be sent. */
export function useListQueue(listId: string, userId: string) {
  const dispatch = useAppDispatch();
  return {
    createListQueueTransaction: (request: ListTransactionRequest, picture?: PickedImage) =>
      dispatch(queueNewTransaction(listId, userId, request, picture)),
    queueEditTransaction: (request: ListTransactionRequest, picture?: PickedImage) =>
      dispatch(queueChange(listId, userId, request, picture)),
  };
}
