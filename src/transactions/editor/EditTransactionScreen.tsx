import { useLayoutEffect, useState } from 'react';
import { useTranslation } from '@/localisation/useTranslation';
import { onceInFront } from '@/shell/routing/onceInFront';
import type { InnerScreenProps, TransactionParams } from '@/shell/routing/screenParams';
import { useSuccessToast } from '@/shell/toasts/useSuccessToast';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { toGenericListTransaction } from '@/state/transactions/genericListTransaction';
import { getListItemACL } from '@/state/transactions/listItemACL';
import { isQueueListItemContainer } from '@/state/transactions/listItemRecords';
import { GenericListTransactionType } from '@/state/transactions/transactionType';
import { Button, ButtonVariant } from '@/ui/Button';
import { listItemByIdSelector } from '../selectors';
import { getListItemThunk } from '../thunks';
import type { PictureChange } from './save/saveThunks';
import { useSave } from './save/useSave';
import { useListTransaction } from './state/ListTransactionProvider';
import { storedScaffold } from './state/scaffold';
import { TransactionEditor } from './TransactionEditor';
import { TRANSACTION_TEXTS } from './transactionTexts';
import { useDeleteTransaction } from './useDeleteTransaction';
import { useEditorList } from './useEditorList';
import { itemIdOf } from './useTransactionListId';

type ItemParams = TransactionParams['EditTransaction'];

export function EditTransactionScreen({
  navigation,
  route: { params },
}: InnerScreenProps<TransactionParams, 'EditTransaction'>) {
  const id = itemIdOf(params);
  const type = typeOf(params);
  const texts = TRANSACTION_TEXTS[type];
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const showSuccess = useSuccessToast();
  const { listId } = useListTransaction();
  const item = useAppSelector((state) => listItemByIdSelector(state, listId, id, state.user.id));
  const { list, members, hasFetched, fetchList } = useEditorList(
    listId,
    isQueueListItemContainer(item) ? undefined : () => dispatch(getListItemThunk({ type, id })),
  );
  const [picture, setPicture] = useState<PictureChange>();
  const { isDeleting, askToDelete, leaveDeleted } = useDeleteTransaction(item, type);

  const { save, isSaving } = useSave({
    kind: 'edit',
    picture,
    onRefused: fetchList,
    onSaved(_savedType, savedTo) {
      // In another browser tab. Users who delete it in this one have left the form before.
      if (savedTo === 'deleted') return onceInFront(navigation, () => leaveDeleted(listId));
      onceInFront(navigation, navigation.goBack);
      showSuccess(t(texts.updated));
    },
  });

  const title = t(texts.name);
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title]);

  const transaction = item && toGenericListTransaction(item);
  const storedPath = picture === undefined ? transaction?.image?.small : undefined;
  const isBusy = isSaving || isDeleting;
  return (
    <TransactionEditor
      kind="edit"
      id={id}
      initial={transaction && storedScaffold(transaction, members, list?.currency)}
      hasFetched={hasFetched}
      onFetchAgain={fetchList}
      picture={storedPath ? { path: storedPath } : (picture ?? undefined)}
      onChangePicture={(picked) => setPicture(picked ?? null)}
      isBusy={isBusy}
      onSave={save}
    >
      <Button
        variant={ButtonVariant.Destructive}
        disabled={!item || !getListItemACL(item).canDelete}
        loading={isBusy}
        onPress={askToDelete}
      >
        {t('general.delete')}
      </Button>
    </TransactionEditor>
  );
}

function typeOf({ expenseId, incomeId }: ItemParams) {
  if (expenseId) return GenericListTransactionType.Expense;
  return incomeId ? GenericListTransactionType.Income : GenericListTransactionType.ListPayment;
}
