import { findFocusedRoute, type InitialState } from '@react-navigation/native';
import { useEffect, useLayoutEffect, useState } from 'react';
import { keepForReload, listenForOlderPages, readAfterReload } from '@/platform/lifecycle/reload';
import { navigationRef } from '../routing/navigationRef';
import { getAppLinking, getPathFromState, getStateFromPath } from './linking';
import { modals } from './screens';

/** The screens that were open before the browser loaded the page again. */
export function useReopenedScreens(isSignedIn: boolean) {
  const [screens] = useState(() => reopen(readAfterReload() as InitialState, isSignedIn));
  useEffect(() => keepForReload(() => navigationRef.getRootState()), []);

  // The navigation listens too, and knows only the pages it has added itself. We have to be first.
  useLayoutEffect(() => listenForOlderPages(goBack), []);
  return screens;
}

const goBack = () => {
  if (navigationRef.canGoBack()) navigationRef.goBack();
};

function reopen(state: InitialState | undefined, isSignedIn: boolean) {
  if (state?.routes[0]?.name !== (isSignedIn ? 'SignedIn' : 'SignedOut')) return undefined;
  const modal = state.routes.findIndex(({ name }) => Object.hasOwn(modals, name));
  if (modal === -1) return { routes: state.routes };

  // What was typed into a modal is gone, so it starts anew, if there is a link to it.
  const { config } = getAppLinking(isSignedIn);
  const link = findFocusedRoute(state)?.path ?? getPathFromState(state, config);
  const linked = getStateFromPath(link, config)?.routes.slice(1) ?? [];
  return { routes: [...state.routes.slice(0, modal), ...linked] };
}
