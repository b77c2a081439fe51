import type { Amount } from '@/api/records/amount';
import type { ImageSizes } from '@/api/records/images';
import type {
  ExpenseAttributes,
  IncomeAttributes,
  ListPaymentAttributes,
} from '@/api/records/listItemBodies';
import type { RecurringTaskAttributes, ShareContainer } from '@/api/records/listItems';
import type { PickedImage } from '@/platform/pictures/imagePicker';
import type { ListQueueItem } from './queueItem';
import { GenericListTransactionType } from './transactionType';

export type QueuedExpense = ExpenseAttributes & { image?: PickedImage };
export type QueuedIncome = IncomeAttributes & { image?: PickedImage };
export type QueuedListPayment = ListPaymentAttributes & { image?: PickedImage };

/** What a user chooses in a transaction. Some choices fill several fields. */
export type Choice = 'amounts' | 'people' | 'category' | 'name' | 'date' | 'recurrence';
export type Choices = Partial<Record<Choice, unknown>>;

type Entry<Payload> = ListQueueItem<Payload> & {
  /** What an edit changes: what its user saw there or, once it was sent, what the server had. */
  before?: Choices;
  /** The last attempt to send the entry. It may have arrived, and only its answer been lost. */
  attempt?: { changedSince: Choice[] };
};

export type ExpenseQueueListItemRequest = Entry<{ expense: QueuedExpense }>;
export type IncomeQueueListItemRequest = Entry<{ income: QueuedIncome }>;
export type ListPaymentQueueListItemRequest = Entry<{ list_payment: QueuedListPayment }>;

/** A queued new transaction of any type. */
export type QueueListItemRequest =
  ExpenseQueueListItemRequest | IncomeQueueListItemRequest | ListPaymentQueueListItemRequest;

const payloadHas = (entry: ListQueueItem | undefined, kind: string) =>
  Boolean((entry?.payload as Record<string, unknown> | undefined)?.[kind]);

export const isExpenseQueueListItemRequest = (
  entry: ListQueueItem | undefined,
): entry is ExpenseQueueListItemRequest => payloadHas(entry, 'expense');
export const isIncomeQueueListItemRequest = (
  entry: ListQueueItem | undefined,
): entry is IncomeQueueListItemRequest => payloadHas(entry, 'income');
export const isListPaymentQueueListItemRequest = (
  entry: ListQueueItem | undefined,
): entry is ListPaymentQueueListItemRequest => payloadHas(entry, 'list_payment');

/** The new transaction inside an entry. */
export function getQueuedItem({ payload }: QueueListItemRequest) {
  if ('expense' in payload) return payload.expense;
  return 'income' in payload ? payload.income : payload.list_payment;
}

/** A transaction as the editor saves it. */
export type ListTransactionRequest = SharedRequest | TransferRequest;

type RequestFields = {
  id: string;
  /** Present when the item was shown from the queue. */
  queue_id?: string;
  list_id: string;
  category_id?: number;
  category_source?: string | null;
  name: string;
  date: string;
  source_amount: Amount;
  amount: Amount;
  exchange_rate: number;
  image?: ImageSizes;
};

export type SharedRequest = RequestFields & {
  type: typeof GenericListTransactionType.Expense | typeof GenericListTransactionType.Income;
  /** The member who paid the expense or received the income. */
  member_id: string;
  shares_attributes: ShareContainer[];
  recurring_task_attributes?: RecurringTaskAttributes;
};

export type TransferRequest = RequestFields & {
  type: typeof GenericListTransactionType.ListPayment;
  payer_id: string;
  beneficiary_id: string;
};

type ImageFields = {
  imageToUpload?: PickedImage;
  /** The picture on the server is to be removed. */
  removeImage?: boolean;
  /** Everything except the image is already saved on the server. */
  onlyImageLeft?: boolean;
};

/** A queued edit of a transaction that exists on the server. */
export type ListQueueEdit<Request = ListTransactionRequest> = Entry<
  Request &
    ImageFields & {
      /** When a later change replaced the payload, in milliseconds. The entry's `created` stays. */
      replacedAt?: number;
    }
>;
export type ListQueueEditPayload = ListQueueEdit['payload'];

export type ListQueueEntry = QueueListItemRequest | ListQueueEdit;
export const isListQueueEdit = (entry: ListQueueEntry): entry is ListQueueEdit =>
  'type' in entry.payload;

/** The id of the transaction that an entry creates or changes. */
export const getQueuedItemId = (entry: ListQueueEntry) =>
  isListQueueEdit(entry) ? entry.payload.id : getQueuedItem(entry).id;

/** When the user saved this version of the entry, in milliseconds. */
export const getSavedAt = (entry: ListQueueEntry) =>
  (isListQueueEdit(entry) && entry.payload.replacedAt) || entry.created;

export const getQueuedPicture = (entry: ListQueueEntry) =>
  isListQueueEdit(entry) ? entry.payload.imageToUpload : getQueuedItem(entry).image;

export const hasOnlyImageLeft = (
  entry: ListQueueEntry,
): entry is ListQueueEdit & { payload: { onlyImageLeft: true } } =>
  isListQueueEdit(entry) && Boolean(entry.payload.onlyImageLeft);

export type QueueExpenseListItemEdit = ListQueueEdit<SharedRequest>;
export type QueueIncomeListItemEdit = ListQueueEdit<SharedRequest>;
export type QueueListPaymentListItemEdit = ListQueueEdit<TransferRequest>;

export const isQueueExpenseListItemEdit = (edit: ListQueueEdit): edit is QueueExpenseListItemEdit =>
  edit.payload.type === GenericListTransactionType.Expense;
export const isQueueIncomeListItemEdit = (edit: ListQueueEdit): edit is QueueIncomeListItemEdit =>
  edit.payload.type === GenericListTransactionType.Income;
/** Unused. `sendEntry` asks only for expenses and incomes. */
export const isQueueListPaymentListItemEdit = (
  edit: ListQueueEdit,
): edit is QueueListPaymentListItemEdit =>
  edit.payload.type === GenericListTransactionType.ListPayment;
