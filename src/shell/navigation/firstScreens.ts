import type { RootState } from '@/state/types';
import { isSignedInSelector } from './isSignedInSelector';

export const firstSignedOutRoute = ({ appSettings }: RootState): 'Login' | 'Home' =>
  appSettings.lastLoginEmail ? 'Login' : 'Home';

/** The lists and the home screen are in the start-up code. Login is not: it needs zod and forms. */
export const startsOnLaterScreenSelector = (state: RootState) =>
  !isSignedInSelector(state) && firstSignedOutRoute(state) === 'Login';
