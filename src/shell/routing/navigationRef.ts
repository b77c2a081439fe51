import {
  createNavigationContainerRef,
  type NavigationAction,
  StackActions,
} from '@react-navigation/native';
import { includeForm } from '@/money/forms/formScreens';
import type { AppParams } from './screenParams';

/** For navigating from outside the screens. Check `isReady()` first: it is false until mounted. */
export const navigationRef = createNavigationContainerRef<AppParams>();

/** Without a target, an action goes to the innermost focused navigator that can handle it. */
export const dispatchToRootStack = (action: NavigationAction) =>
  navigationRef.dispatch({ ...action, target: navigationRef.getRootState()?.key });

const rootRoutes = () => navigationRef.getRootState()?.routes ?? [];

/** Whether a screen of the root stack is a form, from `start` on. */
export const isFormOpen = (start?: number) => includeForm(rootRoutes().slice(start));

/**
 * Leaves the screen in front by `action`, or by a step back if `action` would close a form or a search
 * beneath.
 */
export const leaveBy = (action: NavigationAction) =>
  dispatchToRootStack(includeForm(rootRoutes().slice(0, -1), true) ? StackActions.pop() : action);

/** Closes a list and its settings, also beneath other screens. */
export function closeList(id: string) {
  for (const { key, name, params = {} } of rootRoutes()) {
    const isOfList = (name === 'List' || name === 'ListInfo') && 'id' in params && params.id === id;
    if (isOfList) dispatchToRootStack({ ...StackActions.pop(), source: key });
  }
}
