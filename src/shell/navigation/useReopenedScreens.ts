import { findFocusedRoute, type InitialState } from '@react-navigation/native';
import { useEffect, useLayoutEffect, useState } from 'react';
import { keepForReload, listenForOlderPages, readAfterReload } from '@/platform/lifecycle/reload';
import { navigationRef } from '../routing/navigationRef';
import { getAppLinking, getPathFromState, getStateFromPath } from './linking';
import { modals } from './screens';

/** The navigation state from before a browser reload. */
export function useReopenedScreens(isSignedIn: boolean) {
  const [screens] = useState(() => reopen(readAfterReload() as InitialState, isSignedIn));
  useEffect(() => keepForReload(() => navigationRef.getRootState()), []);

  // React Navigation doesn't know history entries from before the reload, so our popstate listener
  // has to be registered before its own.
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

  // A modal's form state is lost, so it is reopened from its deep link, or not at all.
  const { config } = getAppLinking(isSignedIn);
  const link = findFocusedRoute(state)?.path ?? getPathFromState(state, config);
  const linked = getStateFromPath(link, config)?.routes.slice(1) ?? [];
  return { routes: [...state.routes.slice(0, modal), ...linked] };
}
