import { attempt } from 'es-toolkit/util';

/**
 * Browsers can refuse to store a site's data, and then throw at every access. What is written meanwhile
 * lasts until the page closes.
 */
function refusable(storage: () => Storage): Pick<Storage, 'getItem' | 'setItem' | 'removeItem'> {
  const refused = new Map<string, string>();
  return {
    getItem: (key) => refused.get(key) ?? attempt(() => storage().getItem(key))[1],
    setItem(key, value) {
      refused.delete(key);
      const [error] = attempt(() => storage().setItem(key, value));
      if (error) refused.set(key, value);
    },
    removeItem(key) {
      refused.delete(key);
      attempt(() => storage().removeItem(key));
    },
  };
}

export const siteStorage = refusable(() => localStorage);
export const tabStorage = refusable(() => sessionStorage);
