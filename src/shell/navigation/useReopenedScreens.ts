import { findFocusedRoute, type InitialState } from '@react-navigation/native';
import { takeWhile } from 'es-toolkit/array';
import { useEffect, useLayoutEffect, useState } from 'react';
import {
  addOlderPages,
  closeOlderPages,
  keepForReload,
  listenForOlderPages,
  readAfterReload,
} from '@/platform/lifecycle/reload';
import { useAppSelector } from '@/state/hooks';
import { navigationRef } from '../routing/navigationRef';
import { getAppLinking, getPathFromState, getStateFromPath } from './linking';
import { modals } from './screens';

/** `userId` is empty when signed out. Another browser tab can have signed somebody else in since. */
type KeptScreens = { userId: string; state?: InitialState };

/** The navigation state from before a browser reload, or before a page that has led back by a link. */
export function useReopenedScreens(isSignedIn: boolean) {
  const userId = useAppSelector(({ user }) => user.id);
  const [screens] = useState(() => reopen(readAfterReload(), userId, isSignedIn));
  useEffect(() => keepForReload(() => ({ userId, state: navigationRef.getRootState() })), [userId]);

  // React Navigation doesn't know history entries from before the reload, so our popstate listener
  // has to be registered before its own.
  const screensBeneath = screens ? screens.routes.length - 1 : 0;
  useLayoutEffect(() => {
    addOlderPages(screensBeneath);
    return listenForOlderPages(goBack);
  }, [screensBeneath]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the next user must not open these pages
  useLayoutEffect(closeOlderPages, [userId]);
  return screens;
}

function goBack() {
  const isPossible = navigationRef.canGoBack();
  if (isPossible) navigationRef.goBack();
  return isPossible;
}

const isModal = ({ name }: { name: string }) => Object.hasOwn(modals, name);

/** The screens that open a bank's or PayPal's page to connect an account, and those it leads back to. */
const showsAccounts = ({ name }: { name: string }) =>
  ['FinancialAccounts', 'FinancialAccountVerified', 'PayPal'].includes(name);

function reopen(
  { value, link }: ReturnType<typeof readAfterReload>,
  userId: string,
  isSignedIn: boolean,
) {
  const kept = value as KeptScreens | undefined;
  if (kept?.userId !== userId || !kept.state) return undefined;
  const { state } = kept;
  const cards = takeWhile(state.routes, (route) => !isModal(route));
  const { config } = getAppLinking(isSignedIn);
  /** The first route is the one that lies under every linked screen. */
  const linkedTo = (path: string) => getStateFromPath(path, config)?.routes ?? [];

  if (link !== undefined) {
    const linked = linkedTo(link);
    // Going back past the bank's page leads to the screen that opened it, which has no link.
    const isOlderPage = linked.length === 0 && link !== '/';
    const isReturn = isOlderPage || linked.some((route) => isModal(route) || showsAccounts(route));
    // Any other link starts the app anew.
    if (!isSignedIn || !isReturn) return undefined;
    return { routes: [...takeWhile(cards, (route) => !showsAccounts(route)), ...linked.slice(1)] };
  }
  if (cards.length === state.routes.length) return { routes: cards };
  // A modal's form state is lost, so it is reopened from its deep link, or not at all.
  const path = findFocusedRoute(state)?.path ?? getPathFromState(state, config);
  return { routes: [...cards, ...linkedTo(path).slice(1)] };
}
