import { omit } from 'es-toolkit/object';
import type {
  ExpenseAttributes,
  IncomeAttributes,
  ListPaymentAttributes,
} from '@/api/records/listItemBodies';
import {
  type GenericListTransaction,
  toGenericListTransaction,
} from '@/state/transactions/genericListTransaction';
import type { QueueListItemContainer } from '@/state/transactions/listItemRecords';
import { toQueueListItemContainer } from '@/state/transactions/queueContainers';
import {
  getQueuedPicture,
  type ListQueueEditPayload,
  type ListTransactionRequest,
  type QueueListItemRequest,
  type SharedRequest,
  type TransferRequest,
} from '@/state/transactions/queueEntries';
import { transformShareContainerToShareAttributes } from '@/state/transactions/shares';
import { requestOf } from './transactionFromScaffold';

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

/** Converts a queued new transaction to an edit, for when the server has already created it. */
export function toEditPayload(entry: QueueListItemRequest): ListQueueEditPayload {
  const container = toQueueListItemContainer(entry) as QueueListItemContainer;
  return {
    ...requestOf(toGenericListTransaction(container) as GenericListTransaction),
    // Holds the picture once for each size. In browsers that is the whole file, four times.
    image: undefined,
    imageToUpload: getQueuedPicture(entry),
  };
}
