import type { RootState } from '@/state/types';
import { isSignedInSelector } from './isSignedInSelector';
import { lazyScreen } from './lazyScreen';

export const ListsScreen = lazyScreen(() => import('@/lists/feed/ListsScreen'), 'ListsScreen');
export const HomeScreen = lazyScreen(() => import('@/account/signIn/HomeScreen'), 'HomeScreen');
export const LoginScreen = lazyScreen(() => import('@/account/signIn/LoginScreen'), 'LoginScreen');

export const firstSignedOutRoute = ({ appSettings }: RootState): 'Login' | 'Home' =>
  appSettings.lastLoginEmail ? 'Login' : 'Home';

/** The screen that the app opens with, unless a link leads elsewhere. */
export function firstScreenSelector(state: RootState) {
  if (isSignedInSelector(state)) return ListsScreen;
  return firstSignedOutRoute(state) === 'Login' ? LoginScreen : HomeScreen;
}
