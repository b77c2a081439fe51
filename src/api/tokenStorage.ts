import { reloadSoon } from '@/platform/lifecycle/reload';
import { crashlytics } from '@/platform/services/crashReports';
import { keyStore } from '@/platform/storage/keyStore';
import type { TokenAnswer } from './records/tokens';

export type TokenResponse = TokenAnswer & {
  /** Unix seconds, by the device's clock. */
  created_at: number;
  /** When the first token of this sign-in was created. Older app versions didn't store it. */
  signed_in_at?: number;
};

const ENTRY = ['oauth', 'token'] as const;
/** The entry that older app versions used. The next token refresh writes to `ENTRY`. */
const LEGACY_ENTRY = ['keyStore', 'refresh_token'] as const;
/** Whose session this is. Not in the token's entry, since a session can consist of cookies alone. */
const USER_ENTRY = ['oauth', 'user'] as const;

let latest: TokenResponse | undefined;

/** Stops this tab, which shows an account that another one has left, or no account yet. */
function followOtherTab(hasSignedOut: boolean) {
  TokenStorage.onSignInElsewhere();
  reloadSoon(hasSignedOut);
}

keyStore.watchItem?.(...ENTRY, (before, after) => {
  // Another tab changed the token. Drop the cached one: its refresh token is no longer valid.
  latest = undefined;
  const [earlier, later] = [parse(before), parse(after)];
  const isRenewed = earlier && later && !isOtherSignIn(later, earlier);
  if (!isRenewed) followOtherTab(Boolean(earlier));
});

// Key store calls can finish out of order. Without this queue, a slow write of a refreshed token
// could restore it after a logout.
let queue: Promise<unknown> = Promise.resolve();
const inTurn = <Result>(task: () => Promise<Result>): Promise<Result> => {
  const result = queue.then(task);
  // The caller gets the error through `result`.
  queue = result.catch(() => undefined);
  return result;
};

const withTime = (answer: TokenAnswer, renewed?: TokenResponse): TokenResponse => {
  const created_at = Math.floor(Date.now() / 1000);
  return { ...answer, created_at, signed_in_at: renewed ? renewed.signed_in_at : created_at };
};

const parse = (text: string | null): TokenResponse | undefined =>
  text ? JSON.parse(text) : undefined;

/** Whether somebody has signed out and in again since the older token. */
const isOtherSignIn = ({ signed_in_at }: TokenResponse, older: TokenResponse) =>
  signed_in_at !== undefined && signed_in_at !== older.signed_in_at;

const getTokenFromKeychain = (ofAllTabs: boolean) =>
  inTurn(async () => {
    latest ??= parse(await keyStore.getItem(...ENTRY));
    const shared = ofAllTabs && parse((await keyStore.getNewestItem?.(...ENTRY)) ?? null);
    // It is the older one if a browser has refused to store it.
    if (!shared || !latest || shared.created_at <= latest.created_at) return latest;
    if (isOtherSignIn(shared, latest)) followOtherTab(true);
    latest = shared;
    return latest;
  });

/** Returns whether the write succeeded. Otherwise the token lasts until the app ends. */
const storeKeychainTokenResponse = (answer: TokenAnswer) =>
  inTurn(async () => {
    latest = withTime(answer, latest);
    const text = JSON.stringify(latest);
    try {
      await keyStore.setItem(...ENTRY, text);
      await keyStore.copyItem?.(...ENTRY, text);
      return true;
    } catch (error) {
      // The key store can be locked or full.
      crashlytics.recordError(error, 'token not stored');
      return false;
    }
  });

const resetKeychainToken = () =>
  inTurn(async () => {
    latest = undefined;
    // A broken key store must not stop a logout.
    await keyStore.removeItem(...ENTRY).catch(() => undefined);
    // Not awaited: the tab can be closed right after a sign-out. A copy that is left signs nobody in.
    void keyStore.copyItem?.(...ENTRY, null);
  });

// A broken key store must not stop a sign-in or a logout.
const storeUserId = (id: string) =>
  inTurn(() => keyStore.setItem(...USER_ENTRY, JSON.stringify({ id }))).catch(() => undefined);

export const TokenStorage = {
  /** Called when another browser tab has signed in or out. This tab reloads soon after. */
  onSignInElsewhere: () => {},

  /** With `ofAllTabs`, never a token that another browser tab has already renewed. */
  async tokenResponse({ ofAllTabs = false } = {}): Promise<TokenResponse | undefined> {
    try {
      return (
        (await getTokenFromKeychain(ofAllTabs)) ?? parse(await keyStore.getItem(...LEGACY_ENTRY))
      );
    } catch {
      // The entry is unreadable. Not reported, because a parse error can quote the token.
      await TokenStorage.resetToken();
      return undefined;
    }
  },

  storeTokenResponse: storeKeychainTokenResponse,

  /** Empty until a sign-in has stored its user. Undefined if it was never stored or is unreadable. */
  userId: (): Promise<string | undefined> =>
    inTurn(async () => JSON.parse((await keyStore.getItem(...USER_ENTRY)) ?? '{}').id).catch(
      () => undefined,
    ),

  storeUserId,

  async resetToken() {
    await Promise.all([
      keyStore.removeItem(...LEGACY_ENTRY).catch(() => undefined),
      resetKeychainToken(),
      storeUserId(''),
    ]);
  },
};

/** What `Auth` needs of a token's storage. */
export type TokenStore = Pick<
  typeof TokenStorage,
  'tokenResponse' | 'storeTokenResponse' | 'resetToken'
>;

/** Keeps the token of a session that this device has left, until the server knows. */
export function tokenInMemory(token?: TokenResponse): TokenStore {
  let latest = token;
  return {
    tokenResponse: async () => latest,
    storeTokenResponse: async (answer) => {
      latest = withTime(answer);
      return true;
    },
    resetToken: async () => {
      latest = undefined;
    },
  };
}
