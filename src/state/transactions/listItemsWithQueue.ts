import type { ListItem, ListItemContainer } from '@/api/records/listItems';
import { getListItem, type QueueListItemContainer } from './listItemRecords';
import {
  localImage,
  queueInfo,
  recurringTaskAttributesToRecurringTask,
  toExchangeRate,
  toQueueListItemContainer,
} from './queueContainers';
import type { ListQueueEdit, ListQueueEditPayload } from './queueEntries';
import type { ListQueueItem } from './queueItem';

/** A stored item with a change to it. */
export function editedItem(stored: ListItem, payload: ListQueueEditPayload) {
  const keepsImage = !payload.imageToUpload && !payload.removeImage;
  const image = keepsImage ? stored.image : localImage(payload.imageToUpload?.path);
  if (payload.onlyImageLeft) return { ...stored, image };

  const { category_id, category_source = null, date } = payload;
  const edited = {
    ...stored,
    ...payload,
    exchange_rate: toExchangeRate(payload.exchange_rate ?? stored.exchange_rate),
    category: category_id ? { id: category_id, category_source } : stored.category,
    image,
  };
  if (payload.type === 'list_payment') {
    // The stored people are those from before the edit. Without them, screens look up the ids.
    const people = { payer: null, payer_name: '', beneficiary: null, beneficiary_name: '' };
    return { ...edited, ...people, payed_on: date };
  }

  const { member_id, shares_attributes: shares = [], recurring_task_attributes: task } = payload;
  const storedTask = 'recurring_task' in stored ? stored.recurring_task : undefined;
  // A changed date or frequency sets a new `execute_at`, and the stored `next_occurrence_at` is wrong then.
  const isMoved = task && task.execute_at !== storedTask?.execute_at;
  const recurring_task = isMoved
    ? recurringTaskAttributesToRecurringTask(task, stored.id, date)
    : storedTask;
  return payload.type === 'expense'
    ? { ...edited, payed_by_id: member_id, payed_on: date, shares, recurring_task }
    : { ...edited, received_by_id: member_id, received_on: date, shares, recurring_task };
}

/** Applies the queued offline edit, if there is one, to a stored item. */
export function transformQueueListItemContainerWithListQueueEdits(
  container: ListItemContainer,
  edits: ListQueueEdit[],
): ListItemContainer {
  const stored = getListItem(container);
  const edit = edits.find(({ payload }) => payload.id === stored.id);
  if (!edit || !(edit.payload.type in container)) return container;
  return {
    ...container,
    [edit.payload.type]: editedItem(stored, edit.payload),
    queue_info: queueInfo(edit),
    isEdited: true,
  } as QueueListItemContainer;
}

/** A list's stored items with the queued edits applied, followed by the queued new items. */
export function getListItemsWithQueue(
  stored: ListItemContainer[],
  queueItems: ListQueueItem[],
  edits: ListQueueEdit[],
): ListItemContainer[] {
  const edited =
    edits.length > 0
      ? stored.map((container) =>
          transformQueueListItemContainerWithListQueueEdits(container, edits),
        )
      : stored;

  // An item is both stored and queued when the server saved it but the response was lost.
  const storedIds = new Set(queueItems.length > 0 ? stored.map((one) => getListItem(one).id) : []);
  const queued = queueItems
    .map(toQueueListItemContainer)
    .filter((container) => container && !storedIds.has(getListItem(container).id));

  return [...edited, ...queued] as ListItemContainer[];
}
