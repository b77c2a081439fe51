/*
 * Runs `Auth` against a local server on a faked clock, so that a token's age and expiry follow
 * from the second a test sets. Before each test the shared `TokenStorage` gets a token created at
 * second 1000, and the server answers with a renewed one unless the test replaces `server.answer`.
 * Requests collect in `server.asked`, which shows whether a token was refreshed, revoked or left
 * alone. Tests of overlapping calls hold an answer back, change the sign-in state meanwhile and
 * then release the answer.
 */
import { crashlytics } from '@/platform/services/crashReports';
import { keyStore } from '@/platform/storage/keyStore';
import { json, serve, until } from '@/testing/serve';
import { Auth } from './auth';
import { ApiError, OAuthError, SignedOutError, ZelvantoError } from './errors';
import { TokenStorage } from './tokenStorage';

let server: Awaited<ReturnType<typeof serve>>;
let auth: Auth;

/**
 * The differing refresh tokens show in a request body which of the two tokens was sent.
 */
const old = { access_token: 'old', refresh_token: 'r1', expires_in: 7200 };
const renewed = { access_token: 'new', refresh_token: 'r2', expires_in: 7200 };

const getUser = async () => 'Ana';

const atSecond = (seconds: number) => jest.setSystemTime(seconds * 1000);

beforeAll(async () => {
  server = await serve();
});
afterAll(() => server.close());

beforeEach(async () => {
  // The server and its sockets run in this process and need these two to make progress while the
  // other timers stand still.
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick'] });
  atSecond(1000);
  await TokenStorage.storeTokenResponse(old);
  auth = new Auth('zelvanto-ios', server.address, 'nl-NL', TokenStorage);
  // All tests share the server, so the list is emptied for tests that count requests.
  server.asked.length = 0;
  server.answer = (response) => json(response, renewed);
});
afterEach(() => jest.useRealTimers());

describe('token refresh', () => {
  // Created at 1000 with a lifetime of 7200, the token is valid while 1000 + 7200 - 10 = 8190 is
  // later than now, so 8189 passes and 8190 does not. After a refusal, an age of 5 seconds is
  // below the margin of 10 and cancels the forced refresh, while 15 is not. At 900 the token seems
  // to come from the future, which must not count as fresh.
  test.each([
    ['is used until ten seconds before it expires', 8189, false, 'old'],
    ['is refreshed ten seconds before it expires', 8190, false, 'new'],
    ['rejected right after it was stored is kept', 1005, true, 'old'],
    ['rejected later is refreshed', 1015, true, 'new'],
    ['rejected after the clock was set back is refreshed', 900, true, 'new'],
  ])('a token %s', async (_, second, isRefused, token) => {
    atSecond(second);
    if (isRefused) auth.forceRefresh();
    expect(await auth.refreshAccessToken()).toBe(token);
    expect((await auth.currentTokenResponse())?.access_token).toBe(token);
  });

  test('concurrent requests share one token refresh', async () => {
    atSecond(9000);
    // The second call finds `renewal` set and gets the same promise, so `r1` is sent once.
    const tokens = await Promise.all([auth.refreshAccessToken(), auth.refreshAccessToken()]);
    expect(tokens).toEqual(['new', 'new']);
    expect(server.asked.map(({ body }) => body)).toEqual([
      'refresh_token=r1&grant_type=refresh_token',
    ]);
  });

  test('two browser tabs share one token refresh', async () => {
    atSecond(9000);
    // A second refresh with `r1` would be refused here, as a server that accepts each refresh
    // token once does.
    server.answer = (response, count) =>
      count === 1 ? json(response, renewed) : json(response, { error: 'invalid_grant' }, 400);
    // A separate instance has its own `renewal`, so only the lock and the shared storage join the
    // two. Whichever gets the lock second finds `new` stored instead of `old`, gives up its own
    // refresh and starts over with the stored token.
    const otherTab = new Auth('zelvanto-ios', server.address, 'nl-NL', TokenStorage);
    const tokens = await Promise.all([auth.refreshAccessToken(), otherTab.refreshAccessToken()]);
    expect(tokens).toEqual(['new', 'new']);
    expect(server.asked).toHaveLength(1);
  });

  /** What another browser tab has left in IndexedDB. */
  const copy = (token: object) => {
    keyStore.getNewestItem = async () => JSON.stringify(token);
  };
  afterEach(() => {
    delete keyStore.getNewestItem;
  });

  // A difference of 0 in `signed_in_at` means the same sign-in, whose renewed token this tab
  // simply takes over. Any other value means a different sign-in, which must be announced through
  // `onSignInElsewhere`.
  test.each([
    ['renewed the token', 0, false],
    ['signed somebody else in', 3000, true],
  ])('a tab learns late that another one has %s', async (_, later, isClosed) => {
    atSecond(9000);
    const stored = await TokenStorage.tokenResponse();
    const signed_in_at = Number(stored?.signed_in_at) + later;
    // Created at 8000, this token is valid until 15190, so at 9000 it can be used without another
    // refresh.
    copy({ ...renewed, created_at: 8000, signed_in_at });
    const close = jest.spyOn(TokenStorage, 'onSignInElsewhere');
    expect(await auth.refreshAccessToken()).toBe('new');
    expect(close).toHaveBeenCalledTimes(isClosed ? 1 : 0);
    close.mockRestore();
  });

  test('a copy that a browser has not replaced is not used', async () => {
    atSecond(9000);
    // Created at 500, this copy is older than the tab's own token from 1000. Using it would send
    // `r0` instead of `r1`.
    copy({ access_token: 'older', refresh_token: 'r0', expires_in: 7200, created_at: 500 });
    expect(await auth.refreshAccessToken()).toBe('new');
    expect(server.asked.map(({ body }) => body)).toEqual([
      'refresh_token=r1&grant_type=refresh_token',
    ]);
  });

  test('a token that arrives after a logout in another browser tab is ignored', async () => {
    atSecond(9000);
    // Its copy can be removed late, or never.
    copy({ ...old, created_at: 1000 });
    // Clears the storage directly, as another tab would, so `resets` in this `Auth` does not
    // change. Only the second look at the storage, after the answer, can reveal the logout.
    server.answer = async (response) => {
      await TokenStorage.resetToken();
      json(response, renewed);
    };
    expect(await auth.refreshAccessToken()).toBe(false);
    expect(await auth.hasToken()).toBe(false);
  });

  test.each([undefined, null, {}])(
    'a refresh token and lifetime of %p are not used',
    async (odd) => {
      atSecond(9000);
      server.answer = (response) =>
        json(response, { access_token: 'new', refresh_token: odd, expires_in: odd });
      // The second call must find the new token valid. A lifetime of null taken as it is would
      // give 9000 + 0 - 10 = 8990, already past, and cause a second request.
      await auth.refreshAccessToken();
      await auth.refreshAccessToken();
      expect(server.asked).toHaveLength(1);
      expect(await auth.currentTokenResponse()).toMatchObject({
        access_token: 'new',
        refresh_token: 'r1',
        created_at: 9000,
      });
    },
  );

  test('gives up on an answer that stalls after its headers', async () => {
    atSecond(9000);
    server.answer = (response) => response.writeHead(200).write('{"access_token":');
    const refreshed = auth.refreshAccessToken();
    await until(() => server.asked.length === 1);
    // Lets the headers arrive.
    await new Promise((resolve) => jest.requireActual('node:timers').setTimeout(resolve, 100));
    // Fires the request's timeout on the faked clock. The timeout has to cover the body too, since
    // the headers have already arrived.
    await jest.advanceTimersByTimeAsync(10_000);
    expect(await refreshed).toBe('old');
  });

  test('"invalid_grant" clears the token and calls onError', async () => {
    atSecond(9000);
    auth.onError = jest.fn();
    server.answer = (response) => json(response, { error: 'invalid_grant' }, 400);
    expect(await auth.refreshAccessToken()).toBe(false);
    expect(await auth.hasToken()).toBe(false);
    expect(auth.onError).toHaveBeenCalledTimes(1);
  });

  // Only `invalid_grant` ends the sign-in. Other failures are reported and the old token is
  // returned, although by its dates it has expired at 9000.
  test.each([
    ['a server outage', 503, '<html>'],
    ['another OAuth error', 400, { error: 'invalid_client' }],
    ['a response without a token', 200, {}],
    ['a token that is not a text', 200, { ...renewed, access_token: 7 }],
  ])('%s keeps the old token', async (_, status, body) => {
    atSecond(9000);
    server.answer = (response) => json(response, body, status);
    expect(await auth.refreshAccessToken()).toBe('old');
    expect(await auth.hasToken()).toBe(true);
  });

  test.each([
    ['a token', renewed, 200],
    ['"invalid_grant"', { error: 'invalid_grant' }, 400],
  ])('%s that arrives after a logout or a new sign-in is ignored', async (_, body, status) => {
    atSecond(9000);
    auth.onError = jest.fn();
    // Holds the first answer back, so that the logout or sign-in falls between the refresh request
    // and its answer.
    let answerRenewal = () => {};
    server.answer = (response, count) => {
      if (count === 1) answerRenewal = () => json(response, body, status);
      else json(response, { ...old, access_token: 'other user' });
    };

    const afterLogout = auth.refreshAccessToken();
    await until(() => server.asked.length === 1);
    await auth.resetToken();
    answerRenewal();
    expect(await afterLogout).toBe(false);
    expect(await auth.hasToken()).toBe(false);

    // With a lifetime of 0 the token is due at once, so the next call sends a refresh.
    await TokenStorage.storeTokenResponse({ ...old, expires_in: 0 });
    server.asked.length = 0;
    const afterSignIn = auth.refreshAccessToken();
    await until(() => server.asked.length === 1);
    // Signing in clears the old token first, which raises `resets`. The late answer is therefore
    // dropped, and the refresh starts over and finds the new user's token.
    await auth.loginWithPassword('ben@example.com', 'secret', getUser);
    answerRenewal();
    expect(await afterSignIn).toBe('other user');
    expect((await auth.currentTokenResponse())?.access_token).toBe('other user');
    expect(auth.onError).not.toHaveBeenCalled();
  });
});

test('a refresh that is under way at a sign-out ends in the client that tells the server', async () => {
  atSecond(9000);
  let answerRenewal = () => {};
  server.answer = (response) => {
    answerRenewal = () => json(response, renewed);
  };
  const refreshed = auth.refreshAccessToken();
  await until(() => server.asked.length === 1);
  // Has to come before `leaveDevice`, which swaps the storage of `auth` for one in memory. A
  // client made afterwards would share that memory and still have the token.
  const next = auth.next();
  await auth.leaveDevice();
  answerRenewal();
  // `leaveDevice` leaves `resets` unchanged and keeps `old` in memory, so the refresh still finds
  // its token and stores the new one there, not on the device.
  expect(await refreshed).toBe('new');
  expect(await auth.refreshAccessToken()).toBe('new');
  expect(await next.hasToken()).toBe(false);
  expect(await TokenStorage.tokenResponse()).toBeUndefined();
});

describe('sign-in', () => {
  test('sends the fields in order, form-encoded', async () => {
    await auth.loginWithPassword('ana+trip@example.com', 'a b&c', getUser);
    const [{ method, url, headers, body }] = server.asked as [(typeof server.asked)[0]];
    expect(`${method} ${url}`).toBe('POST /oauth/token');
    // A plus sign must be escaped, because form decoding reads a bare one as a space.
    expect(body).toBe('username=ana%2Btrip%40example.com&password=a%20b%26c&grant_type=password');
    expect(headers).toMatchObject({
      authorization: `Basic ${Buffer.from('zelvanto-ios:').toString('base64')}`,
      'content-type': 'application/x-www-form-urlencoded',
      'accept-language': 'nl-NL',
      'cache-control': 'no-store',
    });
    expect(await auth.refreshAccessToken()).toBe('new');
  });

  test('counts only the later one of two that overlap', async () => {
    let answerFirst = () => {};
    server.answer = (response, count) => {
      if (count === 1) answerFirst = () => json(response, renewed);
      else json(response, { ...renewed, access_token: 'later' });
    };
    // The handler is attached at once, so the later rejection is never unhandled.
    const first = auth
      .loginWithPassword('ana@example.com', 'secret', getUser)
      .catch((error) => error);
    await until(() => server.asked.length === 1);
    // The first sign-in remembered `resets` as 1 and this one raises it to 2. When the first gets
    // its token and user, the numbers differ, so it throws and revokes its token.
    await auth.loginWithPassword('ben@example.com', 'secret', getUser);
    answerFirst();
    expect(await first).toBeInstanceOf(SignedOutError);
    // `login` does not wait for the revocation, so the test has to.
    await until(() => server.asked.at(-1)?.url === '/oauth/revoke');
    expect(await auth.refreshAccessToken()).toBe('later');
  });

  test('whose user does not arrive leaves no token, and revokes it', async () => {
    const lostUser = async (accessToken: string) => {
      expect(accessToken).toBe('new');
      // `getUser` receives the token as an argument because it is not stored until the user has
      // arrived.
      expect(await auth.hasToken()).toBe(false);
      throw new Error('lost');
    };
    await expect(auth.loginWithPassword('ana@example.com', 'secret', lostUser)).rejects.toThrow(
      'lost',
    );
    expect(await auth.hasToken()).toBe(false);
    await until(() => server.asked.at(-1)?.url === '/oauth/revoke');
    expect(server.asked.at(-1)?.body).toBe('token=r2');
  });

  test('omits fields that are undefined', async () => {
    await auth.loginWithAssertion(
      { provider: 'apple', id_token: 'i', first_name: undefined },
      getUser,
    );
    expect(server.asked[0]?.body).toBe('provider=apple&id_token=i&grant_type=assertion');
  });

  // Field errors inside `state.error` take precedence over the OAuth error that carries them.
  test.each([
    [
      'field errors',
      { error: 'invalid_request', state: { error: { message: 'No.', errors: { email: ['?'] } } } },
      ZelvantoError,
    ],
    ['an OAuth error', { error: 'invalid_grant', error_description: 'Wrong.' }, OAuthError],
    ['a body that is not an error object', '<html>', ApiError],
  ])('rejected with %s throws and leaves no token', async (_, body, kind) => {
    server.answer = (response) => json(response, body, 400);
    await expect(auth.loginWithPassword('a', 'b', getUser)).rejects.toThrow(kind);
    expect(await auth.hasToken()).toBe(false);
  });

  test('throws ApiError when a captive portal responds with its own page', async () => {
    // The status is 200, so the failure arises only when the body is read as a token.
    server.answer = (response) => response.end('<h1>Welcome</h1>');
    await expect(auth.loginWithPassword('a', 'b', getUser)).rejects.toThrow(ApiError);
  });
});

describe('revoking the token', () => {
  test('clears the token even when the server fails', async () => {
    // The failed revocation is caught and reported, so the local token is still cleared
    // afterwards.
    server.answer = (response) => json(response, {}, 500);
    await auth.revokeToken();
    expect(server.asked.map(({ url, body }) => [url, body])).toEqual([
      ['/oauth/revoke', 'token=r1'],
    ]);
    expect(await auth.hasToken()).toBe(false);
  });

  test('sends no request when signed out', async () => {
    await auth.resetToken();
    await auth.revokeToken();
    expect(server.asked).toEqual([]);
  });
});

describe('the stored token', () => {
  test('is read from the legacy entry until it is cleared', async () => {
    // Removes the token stored before the test, so that only the legacy entry can supply one.
    await auth.resetToken();
    await keyStore.setItem(
      'keyStore',
      'refresh_token',
      JSON.stringify({ ...old, created_at: 1000 }),
    );
    expect(await auth.refreshAccessToken()).toBe('old');
    await auth.resetToken();
    expect(await auth.hasToken()).toBe(false);
  });

  test('is cleared when it is not valid JSON', async () => {
    await auth.resetToken();
    await keyStore.setItem('oauth', 'token', '{');
    expect(await auth.refreshAccessToken()).toBe(false);
    // The broken entry itself must go, not merely be ignored.
    expect(await keyStore.getItem('oauth', 'token')).toBeNull();
  });

  test('stays cleared when a write was still pending at logout', async () => {
    // Taken before the spy replaces it, or the delayed write would call itself.
    const { setItem } = keyStore;
    jest.spyOn(keyStore, 'setItem').mockImplementation(async (...entry) => {
      // Lets the logout start while the write is still waiting. A write that landed after the
      // removal would bring the token back.
      for (let i = 0; i < 20; i++) await null;
      await setItem(...entry);
    });
    const written = TokenStorage.storeTokenResponse(renewed);
    await auth.resetToken();
    await written;
    expect(await auth.hasToken()).toBe(false);
    expect(await keyStore.getItem('oauth', 'token')).toBeNull();
  });

  test('stays in memory when the key store refuses it, which is reported', async () => {
    jest.spyOn(keyStore, 'setItem').mockRejectedValue(new Error('locked'));
    const report = jest.spyOn(crashlytics, 'recordError').mockReturnValue(undefined);
    // The storage must not pass the error on, or `login` would revoke the token and fail.
    await auth.loginWithPassword('ana@example.com', 'secret', getUser);
    expect(await auth.refreshAccessToken()).toBe('new');
    expect(report).toHaveBeenCalledWith(new Error('locked'), 'token not stored');
    await auth.resetToken();
    expect(await auth.hasToken()).toBe(false);
  });
});
