import type { User } from '@/api/records/users';
import { TokenStorage } from '@/api/tokenStorage';
import { crashlytics } from '@/platform/services/crashReports';
import { encryptedStorage } from '@/platform/storage/encryptedStorage';
import { clearAccount } from '../logout';
import { updateUser } from '../slices/user';
import type { PersistedStore, Persistor } from './persistor';
import { retriedWrites } from './retriedWrites';

/** The entry of older versions. Today's names begin like it. */
const KEY = 'user';

/**
 * Each user has an entry of their own. A logout removes it, and from then on no other browser tab can
 * store anything of that user, however late its write arrives.
 */
export const userEntry = (id: string) => `${KEY}/${id || 'nobody'}`;

async function readUser(): Promise<{ entry?: string; user?: User }> {
  try {
    const [[entry, text] = []] = await encryptedStorage.readAll(KEY);
    return { entry, user: text ? JSON.parse(text) : undefined };
  } catch (error) {
    crashlytics.recordError(error, 'stored user not read');
    return {};
  }
}

/**
 * Persists the signed-in user by a write of its own, which cached data that doesn't fit on the disk
 * can't block. The cached data keeps a copy of the user, which tells whose data it is.
 */
export function persistUser(store: PersistedStore, cacheRestored: Promise<void>): Persistor {
  let written = store.getState().user;

  const flush = retriedWrites(async () => {
    const { user } = store.getState();
    if (user === written) return;
    const entry = userEntry(user.id);
    const isSameUser = user.id !== '' && user.id === written.id;
    const changes = new Map<string, string | null>([
      [KEY, null],
      [`${KEY}/`, null],
      [entry, JSON.stringify(user)],
    ]);
    if (await encryptedStorage.write(changes, isSameUser ? entry : undefined)) written = user;
  }, 'user');

  const restored = Promise.all([readUser(), TokenStorage.userId(), cacheRestored]).then(
    ([{ entry, user }, sessionUserId]) => {
      if (user) {
        if (user.id !== store.getState().user.id) clearAccount(store.dispatch);
        store.dispatch(updateUser(user));
        // What an older version has stored is written again, under today's name.
        if (entry === userEntry(user.id)) written = store.getState().user;
      }
      // If writes failed at a sign-out, the stored account is not the one that the token belongs to.
      const { id } = store.getState().user;
      if (id && sessionUserId !== undefined && id !== sessionUserId) clearAccount(store.dispatch);

      let seen = written;
      const onChange = () => {
        if (store.getState().user === seen) return;
        seen = store.getState().user;
        flush();
      };
      store.subscribe(onChange);
      onChange();
    },
  );
  return { restored, flush };
}
