import type { Middleware, UnknownAction } from '@reduxjs/toolkit';
import { joinTabs } from '@/platform/lifecycle/tabs';
import { updateAppSettings } from './slices/appSettings';
import { addStartedPayments } from './slices/localSettings';
import { upsertSentListItem } from './transactions/listItems';

/** The settings that browser tabs share, by the name under which they are stored, and their actions. */
export const SHARED_SETTINGS = {
  appSettings: updateAppSettings,
  'localSettings/startedPayments': addStartedPayments,
};

const SHARED_ACTIONS = [...Object.values(SHARED_SETTINGS), upsertSentListItem];

/**
 * Makes these changes in the browser's other tabs, too. A tab would otherwise undo settings with its own
 * next change, offer to pay again what another tab has just paid, and no longer show a transaction of the
 * offline queue once another tab has sent it.
 */
export const sharedChanges: Middleware =
  ({ getState }) =>
  (next) => {
    const send = joinTabs<UnknownAction>(next);
    return (action) => {
      const before = getState();
      const result = next(action);
      const isShared = SHARED_ACTIONS.some(({ match }) => match(action));
      if (isShared && getState() !== before) send(action as UnknownAction);
      return result;
    };
  };
