import { addPerson } from '../accounts/accounts';
import { hashPassword } from '../accounts/passwordHash';
import { addPicture } from '../lists/pictures';
import type { Database } from '../store/database';
import { makeUser } from '../store/records';
import { DAY, now } from '../store/time';
import { addDirectPayment } from './addDirectPayment';
import { addFinancialAccounts } from './addFinancialAccounts';
import { addList } from './addList';
import { addPayables } from './addPayables';
import { addSingleRequests } from './addSingleRequests';
import { idOf } from './idOf';
import { LISTS } from './lists';
import { PASSWORD, PEOPLE } from './people';

export const DEMO_SIGN_IN = { email: PEOPLE.robin.email, password: PASSWORD };

/** Fills the database with the demo users and their lists, dated relative to today. */
export async function fillWithHousehold(database: Database) {
  const password = await hashPassword(PASSWORD);
  const joined = now() - 320 * DAY;
  for (const { name, email, city, drawing } of Object.values(PEOPLE)) {
    const [first_name, last_name] = name;
    const user = makeUser({
      id: idOf(email),
      email,
      city,
      first_name,
      last_name,
      // One user has not accepted the terms, so that the terms screen can be tried.
      terms_accepted: email !== PEOPLE.daan.email,
      created_at: joined,
      updated_at: joined,
    });
    const image = drawing ? addPicture(database, 'image/svg+xml', Buffer.from(drawing)) : null;
    addPerson(database, { ...user, avatar: { ...user.avatar, image } }, password);
  }
  // The fake Google page is prefilled with this user, so Google sign-in opens the demo account.
  database.connectedAccounts.put({
    id: idOf('google'),
    user_id: idOf(DEMO_SIGN_IN.email),
    provider: 'google',
    email: DEMO_SIGN_IN.email,
  });
  addFinancialAccounts(database);
  addDirectPayment(database);
  for (const list of LISTS) addList(database, list);
  addPayables(database);
  addSingleRequests(database);
}
