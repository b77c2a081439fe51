import { createNavigationContainerRef, type NavigationAction } from '@react-navigation/native';
import type { AppParams } from './screenParams';

/** For navigating from outside the screens. Check `isReady()` first: it is false until mounted. */
export const navigationRef = createNavigationContainerRef<AppParams>();

/** Without a target, an action goes to the innermost focused navigator that can handle it. */
export const dispatchToRootStack = (action: NavigationAction) =>
  navigationRef.dispatch({ ...action, target: navigationRef.getRootState()?.key });
