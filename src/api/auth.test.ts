import { keyStore } from '@/platform/storage/keyStore';
import { json, serve, until } from '@/testing/serve';
import { Auth } from './auth';
import { ApiError, OAuthError, ZelvantoError } from './errors';
import { TokenStorage } from './tokenStorage';

let server: Awaited<ReturnType<typeof serve>>;
let auth: Auth;

const old = { access_token: 'old', refresh_token: 'r1', expires_in: 7200 };
const renewed = { access_token: 'new', refresh_token: 'r2', expires_in: 7200 };

const atSecond = (seconds: number) => jest.setSystemTime(seconds * 1000);

beforeAll(async () => {
  server = await serve();
});
afterAll(() => server.close());

beforeEach(async () => {
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick'] });
  atSecond(1000);
  await TokenStorage.storeTokenResponse(old);
  auth = new Auth('zelvanto-ios', server.address, 'nl-NL', TokenStorage);
  server.asked.length = 0;
  server.answer = (response) => json(response, renewed);
});
afterEach(() => jest.useRealTimers());

describe('renewal', () => {
  test.each([
    ['is kept until ten seconds before its end', 8189, false, 'old'],
    ['is renewed from then on', 8190, false, 'new'],
    ['refused right after it was stored is kept', 1005, true, 'old'],
    ['refused later is renewed', 1015, true, 'new'],
    ['refused after the clock was set back is renewed', 900, true, 'new'],
  ])('a token %s', async (_, second, isRefused, token) => {
    atSecond(second);
    if (isRefused) auth.forceRefresh();
    expect(await auth.refreshAccessToken()).toBe(token);
    expect((await auth.currentTokenResponse())?.access_token).toBe(token);
  });

  test('requests that start together share one renewal', async () => {
    atSecond(9000);
    const tokens = await Promise.all([auth.refreshAccessToken(), auth.refreshAccessToken()]);
    expect(tokens).toEqual(['new', 'new']);
    expect(server.asked.map(({ body }) => body)).toEqual([
      'refresh_token=r1&grant_type=refresh_token',
    ]);
  });

  test('a refresh token that the server leaves out stays', async () => {
    atSecond(9000);
    server.answer = (response) => json(response, { access_token: 'new', expires_in: 60 });
    await auth.refreshAccessToken();
    expect(await auth.currentTokenResponse()).toMatchObject({
      access_token: 'new',
      refresh_token: 'r1',
      created_at: 9000,
    });
  });

  test('"invalid_grant" ends the sign-in', async () => {
    atSecond(9000);
    auth.onError = jest.fn();
    server.answer = (response) => json(response, { error: 'invalid_grant' }, 400);
    expect(await auth.refreshAccessToken()).toBe(false);
    expect(await auth.hasToken()).toBe(false);
    expect(auth.onError).toHaveBeenCalledTimes(1);
  });

  test.each([
    ['an outage', 503, '<html>'],
    ['another OAuth error', 400, { error: 'invalid_client' }],
    ['an answer without a token', 200, {}],
  ])('%s keeps the old token', async (_, status, body) => {
    atSecond(9000);
    server.answer = (response) => json(response, body, status);
    expect(await auth.refreshAccessToken()).toBe('old');
    expect(await auth.hasToken()).toBe(true);
  });

  test.each([
    ['a token', renewed, 200],
    ['"invalid_grant"', { error: 'invalid_grant' }, 400],
  ])('%s that comes after a logout or a new sign-in changes nothing', async (_, body, status) => {
    atSecond(9000);
    auth.onError = jest.fn();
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

    await TokenStorage.storeTokenResponse({ ...old, expires_in: 0 });
    server.asked.length = 0;
    const afterSignIn = auth.refreshAccessToken();
    await until(() => server.asked.length === 1);
    await auth.loginWithPassword('ben@example.com', 'secret');
    answerRenewal();
    expect(await afterSignIn).toBe('other user');
    expect((await auth.currentTokenResponse())?.access_token).toBe('other user');
    expect(auth.onError).not.toHaveBeenCalled();
  });
});

describe('sign-in', () => {
  test('sends the fields in their order, encoded as a form', async () => {
    await auth.loginWithPassword('ana+trip@example.com', 'a b&c');
    const [{ method, url, headers, body }] = server.asked as [(typeof server.asked)[0]];
    expect(`${method} ${url}`).toBe('POST /oauth/token');
    expect(body).toBe('username=ana%2Btrip%40example.com&password=a%20b%26c&grant_type=password');
    expect(headers).toMatchObject({
      authorization: `Basic ${Buffer.from('zelvanto-ios:').toString('base64')}`,
      'content-type': 'application/x-www-form-urlencoded',
      'accept-language': 'nl-NL',
    });
    expect(await auth.refreshAccessToken()).toBe('new');
  });

  test('leaves out names that the platform did not give', async () => {
    await auth.loginWithAssertion({ provider: 'apple', id_token: 'i', first_name: undefined });
    expect(server.asked[0]?.body).toBe('provider=apple&id_token=i&grant_type=assertion');
  });

  test.each([
    [
      'field errors',
      { error: 'invalid_request', state: { error: { message: 'No.', errors: { email: ['?'] } } } },
      ZelvantoError,
    ],
    ['an OAuth error', { error: 'invalid_grant', error_description: 'Wrong.' }, OAuthError],
    ['something unreadable', '<html>', ApiError],
  ])('refused with %s signs nobody in', async (_, body, kind) => {
    server.answer = (response) => json(response, body, 400);
    await expect(auth.loginWithPassword('a', 'b')).rejects.toThrow(kind);
    expect(await auth.hasToken()).toBe(false);
  });

  test('fails in the network of a hotel that answers with its own page', async () => {
    server.answer = (response) => response.end('<h1>Welcome</h1>');
    await expect(auth.loginWithPassword('a', 'b')).rejects.toThrow(ApiError);
  });
});

describe('revoking', () => {
  test('clears the token, whatever the server says', async () => {
    server.answer = (response) => json(response, {}, 500);
    await auth.revokeToken();
    expect(server.asked.map(({ url, body }) => [url, body])).toEqual([
      ['/oauth/revoke', 'token=r1'],
    ]);
    expect(await auth.hasToken()).toBe(false);
  });

  test('asks nothing when nobody is signed in', async () => {
    await auth.resetToken();
    await auth.revokeToken();
    expect(server.asked).toEqual([]);
  });
});

describe('the stored token', () => {
  afterEach(() => jest.restoreAllMocks());

  test('of an earlier version of the app is read until it is cleared', async () => {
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

  test('is cleared when it can not be read', async () => {
    await auth.resetToken();
    await keyStore.setItem('oauth', 'token', '{');
    expect(await auth.refreshAccessToken()).toBe(false);
    expect(await keyStore.getItem('oauth', 'token')).toBeNull();
  });

  test('does not come back when it was still being written at the logout', async () => {
    const { setItem } = keyStore;
    jest.spyOn(keyStore, 'setItem').mockImplementation(async (...entry) => {
      for (let i = 0; i < 20; i++) await null;
      await setItem(...entry);
    });
    const written = TokenStorage.storeTokenResponse(renewed);
    await auth.resetToken();
    await written;
    expect(await auth.hasToken()).toBe(false);
    expect(await keyStore.getItem('oauth', 'token')).toBeNull();
  });

  test('that the key store refuses is not held either', async () => {
    jest.spyOn(keyStore, 'setItem').mockRejectedValue(new Error('locked'));
    expect(await TokenStorage.storeTokenResponse(renewed)).toBe(false);
    expect((await auth.currentTokenResponse())?.access_token).toBe('old');
  });
});
