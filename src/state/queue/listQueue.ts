import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { Amount } from '@/api/records/amount';
import type { ImageSizes } from '@/api/records/images';
import type {
  ExpenseAttributes,
  IncomeAttributes,
  ListPaymentAttributes,
} from '@/api/records/listItemBodies';
import type { RecurringTaskAttributes, ShareContainer } from '@/api/records/listItems';
import type { GenericListTransactionType } from './shares';

export const QueueListItemState = {
  Ok: 'ok',
  /** Waits to be sent. */
  Pending: 'pending',
  /** Refused by the server; waits until its author changes it. */
  Error: 'error',
  Deleted: 'deleted',
} as const;
export type QueueListItemState = (typeof QueueListItemState)[keyof typeof QueueListItemState];

/** A picture on this device, as the picker gives it. */
export type PickedImage = { filename?: string; mime: string; path: string };

export type QueuedExpense = ExpenseAttributes & { image?: PickedImage };
export type QueuedIncome = IncomeAttributes & { image?: PickedImage };
export type QueuedListPayment = ListPaymentAttributes & { image?: PickedImage };

/** A transaction as the editor saves it. */
export type ListTransactionRequest = {
  id: string;
  type: GenericListTransactionType;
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
  /** Who paid an expense or received an income. */
  member_id?: string;
  shares_attributes?: ShareContainer[];
  recurring_task_attributes?: RecurringTaskAttributes;
  payer_id?: string;
  beneficiary_id?: string;
};

export type ListQueueEditPayload = ListTransactionRequest & { imageToUpload?: PickedImage };

/** Something that one user did to one list and that the server doesn't know yet. */
export type ListQueueItem<Payload = unknown> = {
  queue_id: string;
  user_id: string;
  list_id: string;
  status: QueueListItemState;
  /** When it was queued or last rewritten, in milliseconds. */
  created: number;
  payload: Payload;
};

export type ExpenseQueueListItemRequest = ListQueueItem<{ expense: QueuedExpense }>;
export type IncomeQueueListItemRequest = ListQueueItem<{ income: QueuedIncome }>;
export type ListPaymentQueueListItemRequest = ListQueueItem<{ list_payment: QueuedListPayment }>;
export type ListQueueEdit = ListQueueItem<ListQueueEditPayload>;

export type ListQueue = {
  expenses: ExpenseQueueListItemRequest[];
  incomes: IncomeQueueListItemRequest[];
  list_payments: ListPaymentQueueListItemRequest[];
  edits: ListQueueEdit[];
};

const initialState: ListQueue = { expenses: [], incomes: [], list_payments: [], edits: [] };

const LISTS = ['expenses', 'incomes', 'list_payments', 'edits'] as const;

/** The list that holds the entry, and its place there; the first match counts. */
function find(state: ListQueue, queueId: string) {
  for (const name of LISTS) {
    const index = state[name].findIndex(({ queue_id }) => queue_id === queueId);
    if (index >= 0) return { entries: state[name] as ListQueueItem[], index };
  }
  return undefined;
}

function replace<Entry extends ListQueueItem>(entries: Entry[], entry: Entry) {
  const index = entries.findIndex(({ queue_id }) => queue_id === entry.queue_id);
  if (index >= 0) entries[index] = entry;
}

/** The queue of every account that uses this device; a logout leaves it alone. */
const listQueue = createSlice({
  name: 'listQueue',
  initialState,
  reducers: {
    addListQueueExpense(state, { payload }: PayloadAction<ExpenseQueueListItemRequest>) {
      state.expenses.push(payload);
    },
    addListQueueIncome(state, { payload }: PayloadAction<IncomeQueueListItemRequest>) {
      state.incomes.push(payload);
    },
    addListQueueListPayment(state, { payload }: PayloadAction<ListPaymentQueueListItemRequest>) {
      state.list_payments.push(payload);
    },
    addListQueueEdit(state, { payload }: PayloadAction<ListQueueEdit>) {
      state.edits.push(payload);
    },
    updateListQueueExpense(state, { payload }: PayloadAction<ExpenseQueueListItemRequest>) {
      replace(state.expenses, payload);
    },
    updateListQueueIncome(state, { payload }: PayloadAction<IncomeQueueListItemRequest>) {
      replace(state.incomes, payload);
    },
    updateListQueueListPayment(state, { payload }: PayloadAction<ListPaymentQueueListItemRequest>) {
      replace(state.list_payments, payload);
    },
    updateListQueueEdit({ edits }, { payload }: PayloadAction<ListQueueEditPayload>) {
      const edit = edits.find(({ queue_id }) => queue_id === payload.queue_id);
      if (edit) Object.assign(edit, { payload, status: QueueListItemState.Pending });
    },
    deleteListQueueItem(state, { payload }: PayloadAction<{ queue_id: string }>) {
      const found = find(state, payload.queue_id);
      found?.entries.splice(found.index, 1);
    },
    updateListQueueItemStatus(
      state,
      { payload }: PayloadAction<{ queue_id: string; status: QueueListItemState }>,
    ) {
      const found = find(state, payload.queue_id);
      const entry = found?.entries[found.index];
      if (entry) entry.status = payload.status;
    },
  },
});

export const listQueueReducer = listQueue.reducer;
export const {
  addListQueueExpense,
  addListQueueIncome,
  addListQueueListPayment,
  addListQueueEdit,
  updateListQueueExpense,
  updateListQueueIncome,
  updateListQueueListPayment,
  updateListQueueEdit,
  deleteListQueueItem,
  updateListQueueItemStatus,
} = listQueue.actions;
