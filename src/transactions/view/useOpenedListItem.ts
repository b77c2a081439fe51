import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { isRefusal } from '@/api/errors';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { useFailureToast } from '@/shell/toasts/useFailureToast';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { isQueueListItemContainer } from '@/state/transactions/listItemRecords';
import { QueueListItemState } from '@/state/transactions/queueItem';
import type { AppThunk } from '@/state/types';
import { useAlert } from '@/ui/dialogs/useAlert';
import { listItemByIdSelector } from '../selectors';

/**
 * The item that a screen shows. It is fetched if the store lacks it, and on opening if `updateOnLoad` is
 * set, and the screen closes if that is refused. An item that the queue could not send gets an alert.
 */
export function useOpenedListItem(
  listId: string,
  itemId: string,
  fetchItem: (id: string) => AppThunk<Promise<unknown>>,
  updateOnLoad = false,
) {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const showFailure = useFailureToast();
  const { showError } = useAlert();
  const [hasFailed, setHasFailed] = useState(false);
  const item = useAppSelector((state) =>
    listItemByIdSelector(state, listId, itemId, state.user.id),
  );

  function fail(error: unknown) {
    setHasFailed(true);
    // Going back would otherwise close whatever the user has opened since, such as the editor.
    if (!navigation.isFocused()) return reportUnexpected(error);
    // Not without a connection: back from the bank, payers would see that they still owe the money.
    if (isRefusal(error)) navigation.goBack();
    showFailure(error);
  }

  function fetch(id: string) {
    setHasFailed(false);
    dispatch(fetchItem(id)).catch(fail);
  }

  const fetchMissing = useEffectEvent(fetch);
  const isMissing = !item;
  // Also when it goes missing: its list is dropped when the user can no longer open it, and another browser
  // tab may send it from the queue.
  useEffect(() => {
    if (isMissing) fetchMissing(itemId);
  }, [itemId, isMissing]);

  const open = useEffectEvent((id: string) => {
    if (item && updateOnLoad) fetch(id);
    if (isQueueListItemContainer(item) && item.queue_info.status === QueueListItemState.Error) {
      showError(t('warnings.sync_error'));
    }
  });
  useEffect(() => open(itemId), [itemId]);

  return { item, page: { hasFailed, retry: () => fetch(itemId) } };
}
