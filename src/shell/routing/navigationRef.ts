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

/** Whether one of the root stack's screens from `start` to `end` is a form. */
export function isFormOpen(start?: number, end?: number) {
  const { routes = [] } = navigationRef.getRootState() ?? {};
  return includeForm(routes.slice(start, end));
}

/** Leaves the screen in front by `action`, or by a step back if `action` would close a form beneath. */
export const leaveBy = (action: NavigationAction) =>
  dispatchToRootStack(isFormOpen(0, -1) ? StackActions.pop() : action);
