import { withTimeout } from 'es-toolkit/promise';
import { encryptedStorage } from './encryptedStorage.web';
import { siteStorage } from './siteStorage.web';

export type KeyStore = {
  getItem: (service: string, key: string) => Promise<string | null>;
  setItem: (service: string, key: string, value: string) => Promise<void>;
  removeItem: (service: string, key: string) => Promise<void>;
  /** The copy that any browser tab has made last. `getItem` can be a moment behind. Not defined on phones. */
  getNewestItem?: (service: string, key: string) => Promise<string | null>;
  /** Makes that copy, or removes it with null. Never rejects, but can take five seconds. */
  copyItem?: (service: string, key: string, value: string | null) => Promise<unknown>;
  /** Listens for changes to an entry by other pages of this browser. Not defined on phones. */
  watchItem?: (
    service: string,
    key: string,
    onChange: (before: string | null, after: string | null) => void,
  ) => void;
};

const name = (service: string, key: string) => `${service}/${key}`;

/** IndexedDB shows every tab the same, but only localStorage tells the other tabs of a change. */
const copyName = (service: string, key: string) => `keys/${name(service, key)}`;

/**
 * Goes on without an answer that never comes, because every request waits while a token is renewed. A busy
 * page gets its answers late, and must not mistake an old token for the newest.
 */
const inTime = <Answer>(ask: () => Promise<Answer>) =>
  withTimeout(ask, 5000).catch(() => undefined);

// Browsers have no secure key store, so the entries are unencrypted in localStorage.
export const keyStore: KeyStore = {
  getItem: async (service, key) => localStorage.getItem(name(service, key)),
  setItem: async (service, key, value) => localStorage.setItem(name(service, key), value),
  removeItem: async (service, key) => localStorage.removeItem(name(service, key)),
  async getNewestItem(service, key) {
    const copy = copyName(service, key);
    const entries = await inTime(() => encryptedStorage.readAll(copy));
    return entries?.get(copy) ?? null;
  },
  copyItem: (service, key, value) =>
    inTime(() => encryptedStorage.write(new Map([[copyName(service, key), value]]))),
  watchItem(service, key, onChange) {
    const entry = name(service, key);
    window.addEventListener('storage', ({ key: changed, oldValue, newValue }) => {
      if (changed === entry) onChange(oldValue, newValue);
    });
    // Safari sends no such event to a page that is in its back/forward cache.
    let left: string | null = null;
    window.addEventListener('pagehide', () => {
      left = siteStorage.getItem(entry);
    });
    window.addEventListener('pageshow', ({ persisted }) => {
      const found = siteStorage.getItem(entry);
      if (persisted && found !== left) onChange(left, found);
    });
  },
};
