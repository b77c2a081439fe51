import type { Middleware, UnknownAction } from '@reduxjs/toolkit';
import { joinTabs } from '@/platform/lifecycle/tabs';
import { updateAppSettings } from './slices/appSettings';
import { addStartedPayments } from './slices/localSettings';

/** What browser tabs share, by the name under which it is stored, and the actions that change it. */
export const SHARED_SETTINGS = {
  appSettings: updateAppSettings,
  'localSettings/startedPayments': addStartedPayments,
};

/**
 * Makes these changes in the browser's other tabs, too. A tab would otherwise undo them with its own
 * next change, and offer to pay again what another tab has just paid.
 */
export const sharedSettings: Middleware =
  ({ getState }) =>
  (next) => {
    const send = joinTabs<UnknownAction>(next);
    return (action) => {
      const before = getState();
      const result = next(action);
      const isShared = Object.values(SHARED_SETTINGS).some(({ match }) => match(action));
      if (isShared && getState() !== before) send(action as UnknownAction);
      return result;
    };
  };
