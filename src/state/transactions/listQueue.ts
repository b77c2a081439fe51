import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { pick } from 'es-toolkit/object';
import {
  type ExpenseQueueListItemRequest,
  type IncomeQueueListItemRequest,
  isExpenseQueueListItemRequest,
  isIncomeQueueListItemRequest,
  isListPaymentQueueListItemRequest,
  isListQueueEdit,
  type ListPaymentQueueListItemRequest,
  type ListQueueEdit,
  type ListQueueEntry,
} from './queueEntries';
import type { ListQueueItem, QueueListItemState } from './queueItem';

/** The offline queue. Each array is in the order in which its entries were queued. */
export type ListQueue = {
  expenses: ExpenseQueueListItemRequest[];
  incomes: IncomeQueueListItemRequest[];
  list_payments: ListPaymentQueueListItemRequest[];
  edits: ListQueueEdit[];
};

const initialState: ListQueue = { expenses: [], incomes: [], list_payments: [], edits: [] };

const LISTS = ['expenses', 'incomes', 'list_payments', 'edits'] as const;

/**
 * All entries in sending order. New transactions go first, because nobody else sees them yet. No entry
 * needs another to be sent before it: a change to a queued transaction rewrites its entry.
 */
export const listQueueEntries = (queue: ListQueue): ListQueueEntry[] => [
  ...queue.incomes,
  ...queue.expenses,
  ...queue.list_payments,
  ...queue.edits,
];

/** One user's entries for a list, in sending order. Unlike the selectors, with the deleted ones. */
export const ownListQueueEntries = (queue: ListQueue, listId: string, userId: string) =>
  listQueueEntries(queue).filter((entry) => entry.list_id === listId && entry.user_id === userId);

export const findListQueueItem = (queue: ListQueue, queueId: string) =>
  listQueueEntries(queue).find(({ queue_id }) => queue_id === queueId);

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
    updateListQueueEdit(state, { payload }: PayloadAction<ListQueueEdit>) {
      replace(state.edits, payload);
    },
    /** Notes what an entry is about to change, because the app may be ended before the answer. */
    noteAttempt(state, { payload }: PayloadAction<ListQueueEntry>) {
      const entry = findListQueueItem(state, payload.queue_id);
      if (entry) Object.assign(entry, pick(payload, ['attempt', 'before']));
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
    replaceListQueue(_state, { payload }: PayloadAction<ListQueueEntry[]>) {
      const entries = [...payload].sort((a, b) => Number(a.queue_id) - Number(b.queue_id));
      const edits = entries.filter(isListQueueEdit);
      // An item has two edits if the older one was unreadable when the newer one was made.
      const latest = new Map(edits.map((edit) => [edit.user_id + edit.payload.id, edit]));
      return {
        expenses: entries.filter(isExpenseQueueListItemRequest),
        incomes: entries.filter(isIncomeQueueListItemRequest),
        list_payments: entries.filter(isListPaymentQueueListItemRequest),
        edits: [...latest.values()],
      };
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
  noteAttempt,
  keepListQueueItemAsEdit,
  deleteListQueueItem,
  updateListQueueItemStatus,
  replaceListQueue,
} = listQueue.actions;
