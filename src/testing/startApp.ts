import type { Server } from 'node:http';
import { addPerson } from '@server/accounts/accounts';
import { startSession, tokenAnswer } from '@server/accounts/sessions';
import { createApp } from '@server/app';
import { listen } from '@server/http/listen';
import { type Database, emptyDatabase, fill, type Records } from '@server/store/database';
import { makeMemberOf, makeUser } from '@server/store/records';
import { type Fault, makeControls } from '@server/testing/controls';
import { apiClient } from '@/api/apiClient';
import { API_URL } from '@/api/configuration';
import type { User } from '@/api/records/users';
import { TokenStorage } from '@/api/tokenStorage';
import { updateUser } from '@/state/slices/user';
import { makeStore } from '@/state/store';

type Options = Records & {
  /** The signed-in user; null for signed out. */
  user?: User | null;
  /** Persists the store, in the storage that all tests of a file share. */
  persist?: boolean;
  /** For requests that the app sends while it starts. */
  faults?: Fault[];
};

/** Lets the next requests pass as this user's. */
export const storeTokenOf = (database: Database, { id }: User) =>
  TokenStorage.storeTokenResponse(tokenAnswer(startSession(database, id)));

let running: Server | undefined;

/**
 * Starts the local server with these records and creates a store, both for one test. Unless
 * `members` is given, the signed-in user is a member of every list.
 */
export async function startApp({
  user = makeUser(),
  persist = false,
  faults = [],
  ...records
}: Options = {}) {
  const database = emptyDatabase();
  const controls = makeControls();
  controls.faults.push(...faults);
  fill(database, records);
  if (user && !records.members) {
    fill(database, { members: records.lists?.map((list) => makeMemberOf(list, user)) ?? [] });
  }
  for (const person of [...(records.users ?? []), ...(user ? [user] : [])]) {
    addPerson(database, person, null);
  }
  running = await listen(createApp(database, { controls }), Number(new URL(API_URL).port));
  // No keep-alive: the next test starts a new server on this port, and a reused socket would fail.
  running.maxRequestsPerSocket = 1;

  apiClient.clearCache();
  await TokenStorage.resetToken();
  const store = makeStore({ persist });
  await store.persistor?.restored;
  if (user) {
    await storeTokenOf(database, user);
    await TokenStorage.storeUserId(user.id);
    store.dispatch(updateUser(user));
  }
  return { server: { ...database, ...controls }, store };
}

afterEach(async () => {
  // A late request of this test's app would reach the next test's server, and leave its ETag for an
  // app that never had the answer.
  apiClient.endSignIn();
  const server = running;
  running = undefined;
  if (!server) return;
  // Lets in-flight requests finish first; otherwise they would be retried after the test.
  const impatience = setTimeout(() => server.closeAllConnections(), 500);
  await new Promise((resolve) => server.close(resolve));
  clearTimeout(impatience);
});
