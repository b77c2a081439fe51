import type { KeyStore } from '../keyStore.web';

const entries = new Map<string, string>();
const name = (service: string, key: string) => `${service}/${key}`;

export const keyStore: KeyStore = {
  getItem: async (service, key) => entries.get(name(service, key)) ?? null,
  setItem: async (service, key, value) => {
    entries.set(name(service, key), value);
  },
  removeItem: async (service, key) => {
    entries.delete(name(service, key));
  },
};
