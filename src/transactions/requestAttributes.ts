import { omit } from 'es-toolkit/object';
import type {
  ExpenseAttributes,
  IncomeAttributes,
  ListPaymentAttributes,
} from '@/api/records/listItemBodies';
import {
  isExpenseQueueListItemRequest,
  isIncomeQueueListItemRequest,
  type ListQueueEditPayload,
  type ListTransactionRequest,
  type QueuedExpense,
  type QueuedIncome,
  type QueuedListPayment,
  type QueueListItemRequest,
  type SharedRequest,
  type TransferRequest,
} from '@/state/transactions/queueEntries';
import {
  transformShareContainerToShareAttributes,
  transformSharesAttributesToShareContainerWithCurrency,
} from '@/state/transactions/shares';
import { GenericListTransactionType } from '@/state/transactions/transactionType';

// Conversions between the editor's transactions and the API's request attributes.

const itemAttributes = ({
  id,
  category_id,
  category_source = null,
  name,
  source_amount,
  amount,
  exchange_rate,
}: ListTransactionRequest) => ({
  id,
  ...(category_id && { category: { id: category_id, category_source } }),
  name,
  source_amount,
  amount,
  exchange_rate,
});

const sharedAttributes = (request: SharedRequest) => ({
  ...itemAttributes(request),
  shares_attributes: transformShareContainerToShareAttributes(request.shares_attributes),
  recurring_task: request.recurring_task_attributes,
});

export const toExpenseAttributes = (request: SharedRequest): ExpenseAttributes => ({
  ...sharedAttributes(request),
  payed_by_id: request.member_id,
  payed_on: request.date,
});

export const toIncomeAttributes = (request: SharedRequest): IncomeAttributes => ({
  ...sharedAttributes(request),
  received_by_id: request.member_id,
  received_on: request.date,
});

export const toListPaymentAttributes = (request: TransferRequest): ListPaymentAttributes => ({
  ...itemAttributes(request),
  payer_id: request.payer_id,
  beneficiary_id: request.beneficiary_id,
  payed_on: request.date,
});

// Updates send `shares`, as in responses, instead of `shares_attributes`.
const asUpdate = <Attributes extends ExpenseAttributes | IncomeAttributes>({
  shares_attributes: shares,
  ...attributes
}: Attributes) => ({ ...attributes, shares });

export const toExpenseUpdate = (request: SharedRequest) => asUpdate(toExpenseAttributes(request));
export const toIncomeUpdate = (request: SharedRequest) => asUpdate(toIncomeAttributes(request));
export const toListPaymentUpdate = (request: TransferRequest) =>
  omit(toListPaymentAttributes(request), ['id']);

const editFields = (
  { queue_id, list_id }: QueueListItemRequest,
  item: QueuedExpense | QueuedIncome | QueuedListPayment,
) => ({
  id: item.id,
  queue_id,
  list_id,
  category_id: item.category?.id,
  category_source: item.category?.category_source,
  name: item.name,
  source_amount: item.source_amount,
  amount: item.amount,
  exchange_rate: item.exchange_rate,
  imageToUpload: item.image,
});

const sharedEditFields = (item: QueuedExpense | QueuedIncome) => ({
  shares_attributes: transformSharesAttributesToShareContainerWithCurrency(
    item.shares_attributes,
    item.source_amount.currency,
    item.amount.currency,
  ),
  recurring_task_attributes: item.recurring_task,
});

/** Converts a queued new transaction to an edit, for when the server has already created it. */
export function toEditPayload(entry: QueueListItemRequest): ListQueueEditPayload {
  if (isExpenseQueueListItemRequest(entry)) {
    const { expense } = entry.payload;
    return {
      ...editFields(entry, expense),
      ...sharedEditFields(expense),
      type: GenericListTransactionType.Expense,
      member_id: expense.payed_by_id,
      date: expense.payed_on,
    };
  }
  if (isIncomeQueueListItemRequest(entry)) {
    const { income } = entry.payload;
    return {
      ...editFields(entry, income),
      ...sharedEditFields(income),
      type: GenericListTransactionType.Income,
      member_id: income.received_by_id,
      date: income.received_on,
    };
  }
  const { list_payment } = entry.payload;
  return {
    ...editFields(entry, list_payment),
    type: GenericListTransactionType.ListPayment,
    payer_id: list_payment.payer_id,
    beneficiary_id: list_payment.beneficiary_id,
    date: list_payment.payed_on,
  };
}
