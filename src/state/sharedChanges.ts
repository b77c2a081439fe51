import type { Middleware, UnknownAction } from '@reduxjs/toolkit';
import { joinTabs } from '@/platform/lifecycle/tabs';
import { updateAppSettings } from './slices/appSettings';
import { addStartedPayments } from './slices/localSettings';
import { markListChanged } from './sync/listViews';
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
 * What changes in this tab when another one has saved a transaction. The list is fetched again, because
 * storing the transaction would also store this tab's copy of the list, which can lack other new ones. Only
 * what is shown from the queue is stored at once, or it would disappear until the list is there.
 */
function followSave(
  { listItems, listQueue }: RootState,
  saved: ReturnType<typeof upsertSentListItem>,
): UnknownAction[] {
  const { id, list_id } = getListItem(saved.payload);
  if (!(list_id in listItems.data)) return [];
  const isQueued = listQueueEntries(listQueue).some((entry) => getQueuedItemId(entry) === id);
  return [...(isQueued ? [saved] : []), markListChanged(list_id)];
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
      const isSave = upsertSentListItem.match(action);
      for (const one of isSave ? followSave(getState(), action) : [action]) next(one);
    });
    return (action) => {
      const before = getState();
      const result = next(action);
      const isShared = SHARED_ACTIONS.some(({ match }) => match(action));
      if (isShared && getState() !== before) send(action as UnknownAction);
      return result;
    };
  };
