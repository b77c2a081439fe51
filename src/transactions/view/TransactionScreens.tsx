import { ListItemState } from '@/api/entities/enumerations';
import type { ExpenseListItemContainer, IncomeListItemContainer } from '@/api/records/listItems';
import { useTranslation } from '@/localisation/useTranslation';
import type { InnerScreenProps, TransactionParams } from '@/shell/routing/screenParams';
import { getListItemACL } from '@/state/transactions/listItemACL';
import {
  isExpenseListItemContainer,
  isIncomeListItemContainer,
} from '@/state/transactions/listItemRecords';
import { Loader } from '@/ui/Loader';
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
  const { listId } = useListTransaction();
  const container = useOpenedListItem(listId, expenseId, getExpenseThunk, updateOnLoad);
  return (
    <TransactionPage
      container={isExpenseListItemContainer(container) ? container : undefined}
      onEdit={() => navigation.navigate('EditTransaction', { expenseId })}
    />
  );
}

export function IncomeTransactionScreen({
  navigation,
  route,
}: InnerScreenProps<TransactionParams, 'IncomeTransaction'>) {
  const { incomeId, updateOnLoad } = route.params;
  const { listId } = useListTransaction();
  const container = useOpenedListItem(listId, incomeId, getIncomeThunk, updateOnLoad);
  return (
    <TransactionPage
      container={isIncomeListItemContainer(container) ? container : undefined}
      onEdit={() => navigation.navigate('EditTransaction', { incomeId })}
    />
  );
}

type TransactionPageProps = {
  container?: ExpenseListItemContainer | IncomeListItemContainer;
  onEdit: () => void;
};

function TransactionPage({ container, onEdit }: TransactionPageProps) {
  const { t } = useTranslation();
  const rights = container && getListItemACL(container);
  useEditButton(rights?.canEdit && rights.canDelete, onEdit);

  if (!container) {
    return (
      <Page variant={PageVariant.Secondary}>
        <Loader />
      </Page>
    );
  }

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
