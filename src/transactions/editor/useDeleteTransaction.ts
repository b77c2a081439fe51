import { StackActions, useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import type { ListItemContainer } from '@/api/records/listItems';
import { useTranslation } from '@/localisation/useTranslation';
import { leaveBy } from '@/shell/routing/navigationRef';
import { onceInFront } from '@/shell/routing/onceInFront';
import { TabItems } from '@/shell/routing/routes';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useFailureToast } from '@/shell/toasts/useFailureToast';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { useSuccessToast } from '@/shell/toasts/useSuccessToast';
import { useAppDispatch } from '@/state/hooks';
import { getListItem } from '@/state/transactions/listItemRecords';
import type { GenericListTransactionType } from '@/state/transactions/transactionType';
import { useAlert } from '@/ui/dialogs/useAlert';
import { removeTransactionThunk } from './save/saveThunks';
import { TRANSACTION_TEXTS } from './transactionTexts';

/** Deletes the item of a screen once the user has confirmed it, and goes back to its list. */
export function useDeleteTransaction(
  item: ListItemContainer | undefined,
  type: GenericListTransactionType,
) {
  const texts = TRANSACTION_TEXTS[type];
  const { t } = useTranslation();
  const navigation = useNavigation();
  const appNavigation = useAppNavigation();
  const dispatch = useAppDispatch();
  const { showAlert } = useAlert();
  const { showFailure } = useNotificationToast();
  const showSuccess = useSuccessToast();
  const showReason = useFailureToast();
  const [isDeleting, setIsDeleting] = useState(false);

  /** Goes back to the list, and says that the item was deleted. */
  function leaveDeleted(listId: string) {
    const list = StackActions.popTo('List', { id: listId, screen: TabItems.Transactions });
    onceInFront(navigation, () => leaveBy(list));
    showSuccess(t(texts.deleted));
  }

  const askToDelete = () =>
    showAlert(texts.deleteDialog, deleteItem, undefined, true).catch(giveUp);

  async function deleteItem() {
    setIsDeleting(true);
    if (!item || !(await dispatch(removeTransactionThunk(item)))) {
      setIsDeleting(false);
      return showFailure(t('toasts.error'));
    }
    leaveDeleted(getListItem(item).list_id);
  }

  function giveUp(error: unknown) {
    setIsDeleting(false);
    if (navigation.isFocused()) appNavigation.goBack();
    showReason(error);
  }

  return { isDeleting, askToDelete, leaveDeleted };
}
