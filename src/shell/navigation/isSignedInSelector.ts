import { UserState } from '@/api/entities/enumerations';
import type { RootState } from '@/state/types';

/** Users in state "new" get the tabs too, although `isLoggedIn` is true only for "confirmed". */
export const isSignedInSelector = ({ user }: RootState) =>
  user.state === UserState.New || user.state === UserState.Confirmed;
