import { ListItemState } from '@/api/entities/enumerations';
import type { ExpenseListItemContainer, IncomeListItemContainer } from '@/api/records/listItems';
import { useTranslation } from '@/localisation/useTranslation';
import { PayablePage } from '@/payables/parts/PayablePage';
import type { InnerScreenProps, TransactionParams } from '@/shell/routing/screenParams';
import { getListItemACL } from '@/state/transactions/listItemACL';
import {
  isExpenseListItemContainer,
  isIncomeListItemContainer,
} from '@/state/transactions/listItemRecords';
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
  const { item, page } = useOpenedListItem(listId, expenseId, getExpenseThunk, updateOnLoad);
  return (
    <TransactionPage
      container={isExpenseListItemContainer(item) ? item : undefined}
      page={page}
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
  const { item, page } = useOpenedListItem(listId, incomeId, getIncomeThunk, updateOnLoad);
  return (
    <TransactionPage
      container={isIncomeListItemContainer(item) ? item : undefined}
      page={page}
      onEdit={() => navigation.navigate('EditTransaction', { incomeId })}
    />
  );
}

type TransactionPageProps = {
  container?: ExpenseListItemContainer | IncomeListItemContainer;
  page: { hasFailed: boolean; retry: () => void };
  onEdit: () => void;
};

function TransactionPage({ container, page, onEdit }: TransactionPageProps) {
  const { t } = useTranslation();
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
