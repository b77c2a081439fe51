import type { Server } from 'node:http';
import { apiClient } from '@/api/apiClient';
import { API_URL } from '@/api/configuration';
import type { List } from '@/api/records/lists';
import type { User } from '@/api/records/users';
import { TokenStorage } from '@/api/tokenStorage';
import { updateUser } from '@/state/slices/user';
import { makeStore } from '@/state/store';
import { addPerson } from '../../server/accounts';
import { createApp } from '../../server/app';
import { makeControls } from '../../server/controls';
import { type Database, emptyDatabase, fill, type Records } from '../../server/database';
import { listen } from '../../server/listen';
import { startSession, tokenAnswer } from '../../server/sessions';
import { makeMemberOf, makeUser } from './records';

type Options = Records & {
  /** Who is signed in; null for nobody. */
  user?: User | null;
};

let running: Server | undefined;

/**
 * Starts the local server with these records, and a new store. The signed-in user is a member of
 * every list, unless the records name that member themselves. Both end with the test.
 */
export async function startApp({ user = makeUser(), ...records }: Options = {}) {
  const database = emptyDatabase();
  const controls = makeControls();
  fill(database, records);
  for (const person of [...(records.users ?? []), ...(user ? [user] : [])]) {
    addPerson(database, person, null);
  }
  running = await listen(createApp(database, { controls }), Number(new URL(API_URL).port));

  apiClient.clearCache();
  await TokenStorage.resetToken();
  const store = makeStore({ persist: false });
  if (user) {
    for (const list of records.lists ?? []) join(database, list, user);
    await TokenStorage.storeTokenResponse(tokenAnswer(startSession(database, user.id)));
    store.dispatch(updateUser(user));
  }
  return { server: { ...database, ...controls }, store };
}

function join({ members }: Database, list: List, user: User) {
  const isMember = members.some(
    ({ list_id, user_id }) => list_id === list.id && user_id === user.id,
  );
  if (!isMember) members.put(makeMemberOf(list, user));
}

afterEach(async () => {
  const server = running;
  running = undefined;
  server?.closeAllConnections();
  if (server) await new Promise((resolve) => server.close(resolve));
});
