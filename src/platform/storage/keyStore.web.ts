export type KeyStore = {
  getItem: (service: string, key: string) => Promise<string | null>;
  setItem: (service: string, key: string, value: string) => Promise<void>;
  removeItem: (service: string, key: string) => Promise<void>;
  /** Listens for changes to an entry by other browser tabs. Not defined on phones. */
  watchItem?: (
    service: string,
    key: string,
    onChange: (before: string | null, after: string | null) => void,
  ) => void;
};

// Browsers have no secure key store, so the entries are unencrypted in localStorage.
const name = (service: string, key: string) => `${service}/${key}`;

export const keyStore: KeyStore = {
  getItem: async (service, key) => localStorage.getItem(name(service, key)),
  setItem: async (service, key, value) => localStorage.setItem(name(service, key), value),
  removeItem: async (service, key) => localStorage.removeItem(name(service, key)),
  watchItem: (service, key, onChange) =>
    window.addEventListener('storage', ({ key: changed, oldValue, newValue }) => {
      if (changed === name(service, key)) onChange(oldValue, newValue);
    }),
};
