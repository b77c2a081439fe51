import { makeUser } from '@/testing/records';
import { setPassword } from './accounts';
import type { Database } from './database';

export const DEMO_SIGN_IN = { email: 'demo@zelvanto.example', password: 'sharing-is-fair' };

export async function fillWithDemo(database: Database) {
  const demo = database.users.put(
    makeUser({ email: DEMO_SIGN_IN.email, first_name: 'Robin', last_name: 'de Vries' }),
  );
  database.accounts.put({ id: demo.id, password_hash: null, blocked: false });
  await setPassword(database, demo.id, DEMO_SIGN_IN.password);
}
