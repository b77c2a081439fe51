import type { Party } from '@/api/records/parties';
import type { Database } from '../store/database';

/** Adds one to the badge on the payments tab of each of these parties that has an account. */
export function countNewPayable(database: Database, ...parties: (Party | null | undefined)[]) {
  for (const party of parties) {
    const user = database.users.find(party?.user?.id ?? '');
    if (!user) continue;
    const { last_viewed_at = 0, created_since_last_view = 0 } = user.totals.payables ?? {};
    const payables = { last_viewed_at, created_since_last_view: created_since_last_view + 1 };
    database.users.change(user.id, { totals: { payables } });
  }
}
