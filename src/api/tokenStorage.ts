import { reloadSoon } from '@/platform/lifecycle/reload';
import { keyStore } from '@/platform/storage/keyStore';

export type TokenResponse = {
  access_token: string;
  refresh_token: string;
  /** Seconds from `created_at`. */
  expires_in: number;
  /** Seconds since 1970, by the clock of the device. */
  created_at: number;
};

const ENTRY = ['oauth', 'token'] as const;
/** Where earlier versions of the app kept the record. It moves with the next renewal. */
const LEGACY_ENTRY = ['keyStore', 'refresh_token'] as const;

let latest: TokenResponse | undefined;

keyStore.watchItem?.(...ENTRY, (before, after) => {
  // A token that another tab has renewed is the only one that can be renewed again.
  latest = undefined;
  const hasSignedInOrOut = !before !== !after;
  if (hasSignedInOrOut) reloadSoon();
});

// A key store may end its calls in another order than they were made in. Without this queue, the
// late write of a renewed token could outlive a logout.
let queue: Promise<unknown> = Promise.resolve();
const inTurn = <Result>(task: () => Promise<Result>): Promise<Result> => {
  const result = queue.then(task);
  queue = result.catch(() => undefined);
  return result;
};

const parse = (text: string | null): TokenResponse | undefined =>
  text ? JSON.parse(text) : undefined;

export const getTokenFromKeychain = () =>
  inTurn(async () => {
    latest ??= parse(await keyStore.getItem(...ENTRY));
    return latest;
  });

/** Gives whether the record could be written. */
export const storeKeychainTokenResponse = (answer: Omit<TokenResponse, 'created_at'>) =>
  inTurn(async () => {
    const record = { ...answer, created_at: Math.floor(Date.now() / 1000) };
    latest = undefined;
    try {
      await keyStore.setItem(...ENTRY, JSON.stringify(record));
      latest = record;
      return true;
    } catch {
      return false;
    }
  });

export const resetKeychainToken = () =>
  inTurn(async () => {
    latest = undefined;
    await keyStore.removeItem(...ENTRY).catch(() => undefined);
  });

export const TokenStorage = {
  async tokenResponse(): Promise<TokenResponse | undefined> {
    try {
      return (await getTokenFromKeychain()) ?? parse(await keyStore.getItem(...LEGACY_ENTRY));
    } catch {
      await TokenStorage.resetToken();
      return undefined;
    }
  },

  storeTokenResponse: storeKeychainTokenResponse,

  async resetToken() {
    await Promise.all([
      keyStore.removeItem(...LEGACY_ENTRY).catch(() => undefined),
      resetKeychainToken(),
    ]);
  },
};
