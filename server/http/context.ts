import type { User } from '@/api/records/users';
import type { Session } from '../store/rows';

/** The Hono context variables of routes that require sign-in. */
export type SignedIn = { Variables: { user: User; session: Session } };
