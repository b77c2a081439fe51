import type { CallOptions } from '@/api/client';
import { ListItemState } from '@/api/entities/enumerations';
import { useTranslation } from '@/localisation/useTranslation';
import { PayablePage } from '@/payables/parts/PayablePage';
import { usePayableRefresh } from '@/payables/useFreshPayable';
import type { InnerScreenProps, TransactionParams } from '@/shell/routing/screenParams';
import { useAppDispatch } from '@/state/hooks';
import { syncKeyForListItems } from '@/state/sync/syncKeys';
import { getListItemACL } from '@/state/transactions/listItemACL';
import {
  isListPaymentListItemContainer,
  isQueueListItemContainer,
} from '@/state/transactions/listItemRecords';
import type { AppThunk } from '@/state/types';
import { Page, PageVariant } from '@/ui/Page';
import { useListTransaction } from '../editor/state/ListTransactionProvider';
import { getExpenseThunk, getIncomeThunk } from '../thunks';
import { DeletedMemberNote } from './DeletedMemberNote';
import { useEditButton } from './useEditButton';
import { useOpenedListItem } from './useOpenedListItem';
import { ViewTransaction } from './ViewTransaction';

export function ExpenseTransactionScreen({
  navigation,
  route,
}: InnerScreenProps<TransactionParams, 'ExpenseTransaction'>) {
  const { expenseId, updateOnLoad } = route.params;
  return (
    <TransactionPage
      itemId={expenseId}
      fetchItem={getExpenseThunk}
      updateOnLoad={updateOnLoad}
      onEdit={() => navigation.navigate('EditTransaction', { expenseId })}
    />
  );
}

export function IncomeTransactionScreen({
  navigation,
  route,
}: InnerScreenProps<TransactionParams, 'IncomeTransaction'>) {
  const { incomeId, updateOnLoad } = route.params;
  return (
    <TransactionPage
      itemId={incomeId}
      fetchItem={getIncomeThunk}
      updateOnLoad={updateOnLoad}
      onEdit={() => navigation.navigate('EditTransaction', { incomeId })}
    />
  );
}

type TransactionPageProps = {
  itemId: string;
  fetchItem: (id: string, options?: CallOptions) => AppThunk<Promise<unknown>>;
  updateOnLoad?: boolean;
  onEdit: () => void;
};

function TransactionPage({ itemId, fetchItem, updateOnLoad, onEdit }: TransactionPageProps) {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const { listId } = useListTransaction();
  const { item: opened, page } = useOpenedListItem(listId, itemId, fetchItem, updateOnLoad);
  const container = opened && !isListPaymentListItemContainer(opened) ? opened : undefined;

  usePayableRefresh([syncKeyForListItems(listId)], async (options) => {
    // The server may not know yet what waits in the queue.
    if (container && !isQueueListItemContainer(container)) {
      await dispatch(fetchItem(itemId, options));
    }
  });

  const rights = container && getListItemACL(container);
  useEditButton(rights?.canEdit && rights.canDelete, onEdit);

  if (!container) return <PayablePage {...page} />;

  const isExpense = 'expense' in container;
  const item = isExpense ? container.expense : container.income;
  // The server withholds the right to update an open item only when it names a removed member.
  const hasDeletedMember =
    !container.permissions.update && item.status !== ListItemState.Deleted && !item.settle_id;
  return (
    <Page variant={PageVariant.Secondary} useBottomPadding={false}>
      <ViewTransaction container={container} />
      {hasDeletedMember && (
        <DeletedMemberNote kind={t(`signed_in.payment.${isExpense ? 'expense' : 'income'}`)} />
      )}
    </Page>
  );
}
