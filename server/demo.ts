/*
 * Adds one demo user to a database and exports the credentials that sign it in; the password is
 * hashed before the account is stored.
 */
import { makeUser } from '@/testing/records';
import { addPerson } from './accounts';
import type { Database } from './database';
import { hashPassword } from './passwordHash';

export const DEMO_SIGN_IN = { email: 'demo@zelvanto.example', password: 'sharing-is-fair' };

export async function fillWithDemo(database: Database) {
  const user = makeUser({ email: DEMO_SIGN_IN.email, first_name: 'Robin', last_name: 'de Vries' });
  addPerson(database, user, await hashPassword(DEMO_SIGN_IN.password));
}
