import { ListItemState } from '@/api/entities/enumerations';
import type {
  ExpenseListItemContainer,
  IncomeListItemContainer,
  ListItem,
  ListItemContainer,
  ListPaymentListItemContainer,
} from '@/api/records/listItems';
import {
  type ExpenseQueueListItemContainer,
  getListItem,
  type IncomeQueueListItemContainer,
  isBrokenOffTransfer,
  isQueueListItemContainer,
  type ListPaymentQueueListItemContainer,
  type QueueListItemContainer,
} from './listItemRecords';

/** The actions that the UI offers for an item. */
type ListItemACL = { canEdit: boolean; canDelete: boolean };

const isOpen = (item: ListItem | undefined) =>
  item !== undefined && item.status !== ListItemState.Deleted && !item.settle_id;

function storedItemACL(container: ListItemContainer): ListItemACL {
  const open = isOpen(getListItem(container));
  return {
    canEdit: open && Boolean(container.permissions.update) && !isBrokenOffTransfer(container),
    canDelete: open && Boolean(container.permissions.delete),
  };
}

/** Ignores permissions: users may always edit or discard their own queued items. */
function queuedItemACL(container: QueueListItemContainer): ListItemACL {
  const open = isOpen(getListItem(container));
  return { canEdit: open, canDelete: open };
}

export const getListItemACL = (container: ListItemContainer): ListItemACL =>
  isQueueListItemContainer(container) ? queuedItemACL(container) : storedItemACL(container);

// Unused. The screens use `getListItemACL`.
type ACL<Container> = (container: Container) => ListItemACL;
export const getExpenseListItemACL: ACL<ExpenseListItemContainer> = storedItemACL;
export const getIncomeListItemACL: ACL<IncomeListItemContainer> = storedItemACL;
export const getListPaymentListItemACL: ACL<ListPaymentListItemContainer> = storedItemACL;
export const getExpenseQueueListItemACL: ACL<ExpenseQueueListItemContainer> = queuedItemACL;
export const getIncomeQueueListItemACL: ACL<IncomeQueueListItemContainer> = queuedItemACL;
export const getListPaymentQueueListItemACL: ACL<ListPaymentQueueListItemContainer> = queuedItemACL;
