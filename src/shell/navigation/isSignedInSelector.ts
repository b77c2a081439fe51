import { UserState } from '@/api/entities/enumerations';
import type { RootState } from '@/state/types';

/** New users see the app too, although most of it counts them as signed in only once confirmed. */
export const isSignedInSelector = ({ user }: RootState) =>
  user.state === UserState.New || user.state === UserState.Confirmed;
