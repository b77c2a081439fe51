import { ListItemState } from '@/api/entities/enumerations';
import type { ImageContainer } from '@/api/records/images';
import type { RecurringTask, RecurringTaskAttributes } from '@/api/records/listItems';
import type {
  ExpenseQueueListItemContainer,
  IncomeQueueListItemContainer,
  ListPaymentQueueListItemContainer,
  QueueListItemContainer,
} from './listItemRecords';
import {
  type ExpenseQueueListItemRequest,
  type IncomeQueueListItemRequest,
  isExpenseQueueListItemRequest,
  isIncomeQueueListItemRequest,
  isListPaymentQueueListItemRequest,
  type ListPaymentQueueListItemRequest,
  type QueuedExpense,
  type QueuedIncome,
  type QueuedListPayment,
} from './queueEntries';
import type { ListQueueItem } from './queueItem';
import { transformSharesAttributesToShareContainerWithCurrency } from './shares';

/** Items store their exchange rate as a string. */
export const toExchangeRate = (rate: number | string) => String(rate);

/** Uses a local file path for every image size. */
export function localImage(path: string | undefined): ImageContainer {
  const size = path ?? null;
  return { image: { original: size, large: size, medium: size, small: size } };
}

export const queueInfo = ({ payload: _payload, ...queue_info }: ListQueueItem) => queue_info;

const newItemFields = (
  entry: ListQueueItem,
  item: QueuedExpense | QueuedIncome | QueuedListPayment,
) => ({
  id: item.id,
  list_id: entry.list_id,
  list_name: '',
  name: item.name,
  category: item.category,
  amount: item.amount,
  source_amount: item.source_amount,
  exchange_rate: toExchangeRate(item.exchange_rate),
  image: localImage(item.image?.path),
  status: ListItemState.Active,
  settle_id: null,
  created_at: entry.created / 1000,
  updated_at: 0,
});

const newContainerFields = (entry: ListQueueItem) => ({
  permissions: { read: true, update: true, delete: false },
  queue_info: queueInfo(entry),
  isEdited: false,
});

export const recurringTaskAttributesToRecurringTask = (
  attributes: RecurringTaskAttributes,
  itemId: string,
  date: string,
): RecurringTask => ({
  ...attributes,
  id: itemId,
  reference_list_item_id: itemId,
  recurring_start_date: date,
});

const newSharedFields = (item: QueuedExpense | QueuedIncome, date: string) => ({
  shares: transformSharesAttributesToShareContainerWithCurrency(
    item.shares_attributes,
    item.source_amount.currency,
    item.amount.currency,
  ),
  recurring_task:
    item.recurring_task &&
    recurringTaskAttributesToRecurringTask(item.recurring_task, item.id, date),
});

function transformExpenseQueueListItemRequestToExpenseQueueListItemContainer(
  entry: ExpenseQueueListItemRequest,
): ExpenseQueueListItemContainer {
  const { expense } = entry.payload;
  const { payed_by_id, payed_on } = expense;
  return {
    expense: {
      ...newItemFields(entry, expense),
      ...newSharedFields(expense, payed_on),
      payed_by_id,
      payed_by_member_instance_id: null,
      payed_on,
    },
    ...newContainerFields(entry),
  };
}

function transformIncomeQueueListItemRequestToIncomeQueueListItemContainer(
  entry: IncomeQueueListItemRequest,
): IncomeQueueListItemContainer {
  const { income } = entry.payload;
  const { received_by_id, received_on } = income;
  return {
    income: {
      ...newItemFields(entry, income),
      ...newSharedFields(income, received_on),
      received_by_id,
      received_by_member_instance_id: null,
      received_on,
    },
    ...newContainerFields(entry),
  };
}

function transformListPaymentQueueListItemRequestToListPaymentQueueListItemContainer(
  entry: ListPaymentQueueListItemRequest,
): ListPaymentQueueListItemContainer {
  const { list_payment } = entry.payload;
  const { payer_id, beneficiary_id, payed_on, state } = list_payment;
  return {
    list_payment: {
      ...newItemFields(entry, list_payment),
      payer_id,
      payer_name: '',
      payer: null,
      payer_member_instance_id: null,
      beneficiary_id,
      beneficiary_name: '',
      beneficiary: null,
      beneficiary_member_instance_id: null,
      payed_on,
      state,
      marked_as_paid_at: entry.created / 1000,
      effective_payment: { payment: null },
      effective_payment_request: { payment_request: null },
    },
    ...newContainerFields(entry),
  };
}

/** Converts a queued new transaction to a list item. */
export function toQueueListItemContainer(entry: ListQueueItem): QueueListItemContainer | undefined {
  if (isExpenseQueueListItemRequest(entry)) {
    return transformExpenseQueueListItemRequestToExpenseQueueListItemContainer(entry);
  }
  if (isIncomeQueueListItemRequest(entry)) {
    return transformIncomeQueueListItemRequestToIncomeQueueListItemContainer(entry);
  }
  if (isListPaymentQueueListItemRequest(entry)) {
    return transformListPaymentQueueListItemRequestToListPaymentQueueListItemContainer(entry);
  }
  return undefined;
}
