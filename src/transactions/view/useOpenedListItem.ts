import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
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
 * The item that a screen shows. On opening, it is fetched if the store lacks it or `updateOnLoad` is
 * set, and the screen closes if that fails. An item that the queue could not send gets an alert.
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
  const container = useAppSelector((state) =>
    listItemByIdSelector(state, listId, itemId, state.user.id),
  );

  function close(error: unknown) {
    // Going back would otherwise close whatever the user has opened since, such as the editor.
    if (!navigation.isFocused()) return reportUnexpected(error);
    navigation.goBack();
    showFailure(error);
  }

  const open = useEffectEvent((id: string) => {
    if (!container || updateOnLoad) dispatch(fetchItem(id)).catch(close);
    if (
      isQueueListItemContainer(container) &&
      container.queue_info.status === QueueListItemState.Error
    ) {
      showError(t('warnings.sync_error'));
    }
  });
  useEffect(() => open(itemId), [itemId]);

  return container;
}
