import type { InitialState } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { keepForReload, readAfterReload } from '@/platform/reload';
import { navigationRef } from '../navigationRef';
import { modals } from './screens';

/** The screens that were open before the browser loaded the page again. */
export function useReopenedScreens(isSignedIn: boolean) {
  const [screens] = useState(() => reopen(readAfterReload() as InitialState, isSignedIn));
  // After a crash there is nothing to read, so that a reload doesn't lead back into it.
  useEffect(() => keepForReload(() => navigationRef.getRootState()), []);
  return screens;
}

function reopen(state: InitialState | undefined, isSignedIn: boolean) {
  if (state?.routes[0]?.name !== (isSignedIn ? 'SignedIn' : 'SignedOut')) return undefined;
  // What was typed into a modal is gone, so it starts anew.
  const modal = state.routes.findIndex(({ name }) => Object.hasOwn(modals, name));
  return { routes: modal === -1 ? state.routes : state.routes.slice(0, modal) };
}
