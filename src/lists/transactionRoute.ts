import type { ListItemContainer } from '@/api/records/listItems';
import type { AppParams } from '@/shell/routing/screenParams';
import { getListItem } from '@/state/transactions/listItemRecords';

/** The params of the route `Transaction` that show a stored or queued item. */
export function transactionRoute(container: ListItemContainer): AppParams['Transaction'] {
  const { id, list_id: listId } = getListItem(container);
  const updateOnLoad = false;
  if ('expense' in container) {
    return { listId, screen: 'ExpenseTransaction', params: { expenseId: id, updateOnLoad } };
  }
  if ('income' in container) {
    return { listId, screen: 'IncomeTransaction', params: { incomeId: id, updateOnLoad } };
  }
  return { listId, screen: 'ListPaymentTransaction', params: { listPaymentId: id, updateOnLoad } };
}
