import { weakMapMemoize } from '@reduxjs/toolkit';
import type { ListItemContainer } from '@/api/records/listItems';
import { listQueueItemsSelector } from '@/state/transactions/listItemSelectors';
import { transformQueueListItemContainerWithListQueueEdits } from '@/state/transactions/listItemsWithQueue';
import { toQueueListItemContainer } from '@/state/transactions/queueContainers';
import { getQueuedItem } from '@/state/transactions/queueEntries';
import type { RootState } from '@/state/types';

const withEdits = weakMapMemoize(transformQueueListItemContainerWithListQueueEdits);
const asContainer = weakMapMemoize(toQueueListItemContainer);

/** An item as the server sent it, without queued changes. */
export function storedListItemSelector(
  { listItems }: Pick<RootState, 'listItems'>,
  listId: string,
  itemId: string,
) {
  const entry = listItems.data[listId];
  return entry?.unsettled[itemId] ?? entry?.settled[itemId];
}

/** An item as the user sees it: stored, with their queued edit applied, or else only queued. */
export function listItemByIdSelector(
  state: RootState,
  listId: string,
  itemId: string,
  userId: string,
): ListItemContainer | undefined {
  const { queueItems, edits } = listQueueItemsSelector(state, listId, userId);
  const stored = storedListItemSelector(state, listId, itemId);
  if (stored) return withEdits(stored, edits);
  const queued = queueItems.find((entry) => getQueuedItem(entry).id === itemId);
  return queued && asContainer(queued);
}
