import type { User } from '@/api/records/users';
import { TokenStorage } from '@/api/tokenStorage';
import { crashlytics } from '@/platform/services/crashReports';
import { encryptedStorage } from '@/platform/storage/encryptedStorage';
import { clearAccount } from '../logout';
import { updateUser } from '../slices/user';
import type { PersistedStore, Persistor } from './persistor';
import { retriedWrites } from './retriedWrites';

const KEY = 'user';

async function readUser(): Promise<User | undefined> {
  try {
    const text = (await encryptedStorage.readAll(KEY)).get(KEY);
    return text ? JSON.parse(text) : undefined;
  } catch (error) {
    crashlytics.recordError(error, 'stored user not read');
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
    await encryptedStorage.write(new Map([[KEY, JSON.stringify(user)]]));
    written = user;
  }, 'user');

  const restored = Promise.all([readUser(), TokenStorage.userId(), cacheRestored]).then(
    ([user, sessionUserId]) => {
      if (user) {
        if (user.id !== store.getState().user.id) clearAccount(store.dispatch);
        store.dispatch(updateUser(user));
        written = store.getState().user;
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
