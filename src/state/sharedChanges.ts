import type { Middleware, UnknownAction } from '@reduxjs/toolkit';
import type { ListItemContainer } from '@/api/records/listItems';
import { joinTabs } from '@/platform/lifecycle/tabs';
import { updateAppSettings } from './slices/appSettings';
import { addStartedPayments } from './slices/localSettings';
import { markStale } from './slices/localSync';
import { syncKeyForListItems } from './sync/syncKeys';
import { getListItem } from './transactions/listItemRecords';
import { upsertSentListItem } from './transactions/listItems';
import { listQueueEntries } from './transactions/listQueue';
import { getQueuedItemId } from './transactions/queueEntries';
import type { RootState } from './types';

/** The settings that browser tabs share, by the name under which they are stored, and their actions. */
export const SHARED_SETTINGS = {
  appSettings: updateAppSettings,
  'localSettings/startedPayments': addStartedPayments,
};

const SHARED_ACTIONS = [...Object.values(SHARED_SETTINGS), upsertSentListItem];

/**
 * Whether this tab shows the transaction only because it is in the queue, which it is about to leave. Other
 * tabs ignore the message: each would store its own copy of the list with it, which can be out of date.
 */
function isShownFromQueue({ listItems, listQueue }: RootState, container: ListItemContainer) {
  const { id, list_id } = getListItem(container);
  const isQueued = listQueueEntries(listQueue).some((entry) => getQueuedItemId(entry) === id);
  return isQueued && list_id in listItems.data;
}

/**
 * Makes these changes in the browser's other tabs, too. A tab would otherwise undo settings with its own
 * next change, offer to pay again what another tab has just paid, and no longer show a transaction of the
 * offline queue once another tab has sent it.
 */
export const sharedChanges: Middleware<object, RootState> =
  ({ getState }) =>
  (next) => {
    const send = joinTabs<UnknownAction>((action) => {
      if (!upsertSentListItem.match(action)) return next(action);
      if (!isShownFromQueue(getState(), action.payload)) return;
      next(action);
      next(markStale(syncKeyForListItems(getListItem(action.payload).list_id)));
    });
    return (action) => {
      const before = getState();
      const result = next(action);
      const isShared = SHARED_ACTIONS.some(({ match }) => match(action));
      if (isShared && getState() !== before) send(action as UnknownAction);
      return result;
    };
  };
