import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import type { ListItemContainer } from '@/api/records/listItems';
import { useTranslation } from '@/localisation/useTranslation';
import { TabItems } from '@/shell/routing/routes';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useFailureToast } from '@/shell/toasts/useFailureToast';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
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
  const { showSuccess, showFailure } = useNotificationToast();
  const showReason = useFailureToast();
  const [isDeleting, setIsDeleting] = useState(false);

  async function askToDelete() {
    setIsDeleting(true);
    const isDeleted = await showAlert(texts.deleteDialog, deleteItem, undefined, true).catch(
      giveUp,
    );
    if (!isDeleted) setIsDeleting(false);
  }

  async function deleteItem() {
    if (!item || !(await dispatch(removeTransactionThunk(item)))) {
      showFailure(t('toasts.error'));
      return false;
    }
    if (navigation.isFocused()) {
      const { list_id: id } = getListItem(item);
      appNavigation.popTo('List', { id, screen: TabItems.Transactions });
    }
    showSuccess(t(texts.deleted));
    return true;
  }

  function giveUp(error: unknown) {
    if (navigation.isFocused()) appNavigation.goBack();
    showReason(error);
  }

  return { isDeleting, askToDelete };
}
