import type { User } from '@/api/records/users';
import type { Session } from '../store/rows';

/** What every route behind the sign-in finds in its context. */
export type SignedIn = { Variables: { user: User; session: Session } };
