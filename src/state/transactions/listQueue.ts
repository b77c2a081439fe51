import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import {
  type ExpenseQueueListItemRequest,
  type IncomeQueueListItemRequest,
  type ListPaymentQueueListItemRequest,
  type ListQueueEdit,
  type ListQueueEditPayload,
  type ListQueueEntry,
  type ListQueueItem,
  QueueListItemState,
} from './queueEntries';

/** The offline queue. Each array is in the order in which its entries were queued. */
export type ListQueue = {
  expenses: ExpenseQueueListItemRequest[];
  incomes: IncomeQueueListItemRequest[];
  list_payments: ListPaymentQueueListItemRequest[];
  edits: ListQueueEdit[];
};

const initialState: ListQueue = { expenses: [], incomes: [], list_payments: [], edits: [] };

const LISTS = ['expenses', 'incomes', 'list_payments', 'edits'] as const;

export function findListQueueItem(queue: ListQueue, queueId: string): ListQueueEntry | undefined {
  for (const list of LISTS) {
    const entry = queue[list].find(({ queue_id }) => queue_id === queueId);
    if (entry) return entry;
  }
  return undefined;
}

function replace<Entry extends ListQueueItem>(entries: Entry[], entry: Entry) {
  const index = entries.findIndex(({ queue_id }) => queue_id === entry.queue_id);
  if (index >= 0) entries[index] = entry;
}

function remove(queue: ListQueue, queueId: string) {
  for (const list of LISTS) {
    const index = queue[list].findIndex(({ queue_id }) => queue_id === queueId);
    if (index < 0) continue;
    queue[list].splice(index, 1);
    return;
  }
}

/** Holds the entries of all accounts on this device. Not cleared at logout. */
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
    /** Replaces a partly sent entry with an edit that holds the unsent rest. */
    keepListQueueItemAsEdit(state, { payload }: PayloadAction<ListQueueEdit>) {
      remove(state, payload.queue_id);
      state.edits.push(payload);
    },
    deleteListQueueItem(state, { payload }: PayloadAction<{ queue_id: string }>) {
      remove(state, payload.queue_id);
    },
    updateListQueueItemStatus(
      state,
      { payload }: PayloadAction<{ queue_id: string; status: QueueListItemState }>,
    ) {
      const entry = findListQueueItem(state, payload.queue_id);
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
  keepListQueueItemAsEdit,
  deleteListQueueItem,
  updateListQueueItemStatus,
} = listQueue.actions;
