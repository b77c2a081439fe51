import { isEmptyObject } from 'es-toolkit/predicate';
import { useEffect, useEffectEvent } from 'react';
import { useTranslation } from '@/localisation/useTranslation';
import { useFormat } from '@/money/format/useFormat';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { toGenericListTransaction } from '@/state/transactions/genericListTransaction';
import {
  deleteListQueueItem,
  listQueueEntries,
  updateListQueueItemStatus,
} from '@/state/transactions/listQueue';
import {
  getQueuedItem,
  isListQueueEdit,
  type ListQueueEntry,
} from '@/state/transactions/queueEntries';
import { QueueListItemState } from '@/state/transactions/queueItem';
import type { AppThunk, RootState } from '@/state/types';
import { useAlert } from '@/ui/dialogs/useAlert';
import { leftToChange } from './mergeTransactions';
import { storedListItemSelector } from './selectors';

const { Unreported, Void } = QueueListItemState;

const unreportedSelector = ({ listQueue, user }: RootState) =>
  listQueueEntries(listQueue).find(
    ({ status, user_id }) => (status === Unreported || status === Void) && user_id === user.id,
  );

const markReportedThunk =
  ({ queue_id, status }: ListQueueEntry): AppThunk =>
  (_dispatch, _getState, { queue }) =>
    queue.record(() =>
      status === Void
        ? deleteListQueueItem({ queue_id })
        : // If the user is invited again, the list shows it with the mark of a failure.
          updateListQueueItemStatus({ queue_id, status: QueueListItemState.Error }),
    );

/** Of an edit that the server has made, only the answer was lost. */
const isMadeThunk =
  (lost: ListQueueEntry): AppThunk<boolean> =>
  (_dispatch, getState) => {
    if (lost.status !== Void || !isListQueueEdit(lost)) return false;
    const stored = storedListItemSelector(getState(), lost.list_id, lost.payload.id);
    const transaction = stored && toGenericListTransaction(stored);
    return transaction !== undefined && isEmptyObject(leftToChange(lost, transaction));
  };

/**
 * Names what was entered or deleted offline and can't be saved, one after another: the user can no longer
 * open the list, or nobody can change the transaction any more.
 */
export function useLostTransactions() {
  const { t } = useTranslation();
  const { formatAmount, formatName } = useFormat();
  const { showAlertNoTranslation } = useAlert();
  const dispatch = useAppDispatch();
  const entry = useAppSelector(unreportedSelector);

  const report = useEffectEvent(async (lost: ListQueueEntry) => {
    if (dispatch(isMadeThunk(lost))) return dispatch(markReportedThunk(lost));
    const { name, source_amount } = isListQueueEdit(lost) ? lost.payload : getQueuedItem(lost);
    const reason = t(lost.status === Void ? 'errors.unauthorized' : 'toasts.lists.403');
    const body = `${formatName(name)}: ${formatAmount(source_amount)}\n\n${reason}`;
    await showAlertNoTranslation({ title: t('toasts.error'), body }, undefined, false, false);
    await dispatch(markReportedThunk(lost));
  });
  useEffect(() => {
    if (entry) report(entry);
  }, [entry]);
}
