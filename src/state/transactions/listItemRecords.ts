import { PayableState } from '@/api/entities/enumerations';
import type {
  ExpenseListItemContainer,
  IncomeListItemContainer,
  ListItem,
  ListItemContainer,
  ListPaymentListItemContainer,
  ListPaymentListItemParticipant,
  SettleSummaryContainer,
} from '@/api/records/listItems';
import type { ListMemberContainer, MemberInstanceContainer } from '@/api/records/members';
import type { ListQueueItem } from './queueItem';
import { GenericListTransactionType } from './transactionType';

/** An item from the offline queue: a new one, or a stored one with a queued edit applied. */
export type QueueListItemContainer = ListItemContainer & QueueFields;
export type ExpenseQueueListItemContainer = ExpenseListItemContainer & QueueFields;
export type IncomeQueueListItemContainer = IncomeListItemContainer & QueueFields;
export type ListPaymentQueueListItemContainer = ListPaymentListItemContainer & QueueFields;

type QueueFields = {
  queue_info: Omit<ListQueueItem, 'payload'>;
  /** False for an item that the server doesn't have yet. */
  isEdited: boolean;
};

type ListItemWithSettle = ListItem & { settle_id: string; settle: SettleSummaryContainer };

const field = (value: unknown, name: string): unknown =>
  (value as Record<string, unknown> | null | undefined)?.[name];

/** True for any value with an `id`, even a null or empty one. */
const isEntity = (value: unknown): value is { id: unknown } => field(value, 'id') !== undefined;

// Queue containers also pass these plain type guards, so check for a queue container first.

export const isExpenseListItemContainer = (value: unknown): value is ExpenseListItemContainer =>
  isEntity(field(value, 'expense'));
export const isIncomeListItemContainer = (value: unknown): value is IncomeListItemContainer =>
  isEntity(field(value, 'income'));
export const isListPaymentListItemContainer = (
  value: unknown,
): value is ListPaymentListItemContainer => isEntity(field(value, 'list_payment'));

export const isQueueListItemContainer = (value: unknown): value is QueueListItemContainer =>
  Boolean(field(value, 'queue_info'));

export const isListItemWithSettle = (item: unknown): item is ListItemWithSettle =>
  typeof field(item, 'settle_id') === 'string' && Boolean(field(item, 'settle'));

export const isListMemberContainer = (value: unknown): value is ListMemberContainer => {
  const member = field(value, 'member');
  return isEntity(member) && Boolean(member.id && field(member, 'list_id'));
};
export const isListPaymentListItemParticipant = (
  value: unknown,
): value is ListPaymentListItemParticipant => {
  const member = field(value, 'member');
  return !isListMemberContainer(value) && isEntity(member) && Boolean(member.id);
};
export const isMemberInstanceContainer = (value: unknown): value is MemberInstanceContainer =>
  isEntity(field(value, 'member_instance'));

/** Unwraps the record from a container; undefined for an unknown container type. */
export function getListItem(container: ListItemContainer): ListItem;
export function getListItem(value: unknown): ListItem | undefined;
export function getListItem(value: unknown) {
  if (isListPaymentListItemContainer(value)) return value.list_payment;
  if (isExpenseListItemContainer(value)) return value.expense;
  if (isIncomeListItemContainer(value)) return value.income;
  return undefined;
}

/**
 * A transfer whose payment was broken off, and which nobody has asked for. It counts in no balance and
 * is deleted by the next settlement, so only its own screen shows it.
 */
export const isBrokenOffTransfer = (container: unknown) =>
  isListPaymentListItemContainer(container) &&
  (container.list_payment.state === PayableState.Unpaid ||
    container.list_payment.state === PayableState.Deleted) &&
  !container.list_payment.effective_payment_request.payment_request;

export function getListItemType(container: ListItemContainer): GenericListTransactionType {
  if (isListPaymentListItemContainer(container)) return GenericListTransactionType.ListPayment;
  return isExpenseListItemContainer(container)
    ? GenericListTransactionType.Expense
    : GenericListTransactionType.Income;
}

/** The calendar day of the transaction, like "2024-05-03". Such texts sort as their days do. */
export const getListItemDay = (item: ListItem) =>
  ('received_on' in item ? item.received_on : item.payed_on).slice(0, 10);

// Unused. The screens use `isQueueListItemContainer` and `getListItemType`.
export const isExpenseQueueListItemContainer = (
  value: unknown,
): value is ExpenseQueueListItemContainer =>
  isQueueListItemContainer(value) && isExpenseListItemContainer(value);
export const isIncomeQueueListItemContainer = (
  value: unknown,
): value is IncomeQueueListItemContainer =>
  isQueueListItemContainer(value) && isIncomeListItemContainer(value);
export const isListPaymentQueueListItemContainer = (
  value: unknown,
): value is ListPaymentQueueListItemContainer =>
  isQueueListItemContainer(value) && isListPaymentListItemContainer(value);
