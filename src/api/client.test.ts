import { json, serve, until } from '@/testing/serve';
import { Api } from './client';
import { NetworkError, SignedOutError, UnauthenticatedError, ZelvantoError } from './errors';
import { TokenStorage } from './tokenStorage';

let server: Awaited<ReturnType<typeof serve>>;
let api: Api;
const onError = jest.fn();

beforeAll(async () => {
  server = await serve();
});
afterAll(() => server.close());

beforeEach(async () => {
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick'] });
  server.asked.length = 0;
  server.answer = (response) => json(response, {});
  onError.mockReset();
  api = new Api(server.address, 'en-GB', undefined, 'zelvanto-ios', server.address, TokenStorage);
  api.onError = onError;
  api.clearCache();
  await TokenStorage.resetToken();
});
afterEach(() => jest.useRealTimers());

const signIn = () =>
  TokenStorage.storeTokenResponse({ access_token: 'old', refresh_token: 'r', expires_in: 7200 });

test('Api.create can be called only once', () => {
  expect(() => Api.instance()).toThrow('Api client is not create yet, create it first.');
  const created = Api.create(server.address, 'en');
  expect(Api.instance()).toBe(created);
  expect(() => Api.create(server.address, 'en')).toThrow(
    'Api client is already created, use instance instead.',
  );
});

test('without an OAuth client requests carry no token', async () => {
  await signIn();
  const plain = new Api(server.address, 'en', undefined, '', server.address, TokenStorage);
  expect(await plain.hasToken()).toBe(false);
  expect(() => plain.auth).toThrow('Api auth is not created.');
  await plain.get('/lists');
  expect(server.asked[0]?.headers.authorization).toBeUndefined();
});

test('a request sends the token, language, API version and user agent', async () => {
  await signIn();
  api.languageTag = 'nl';
  api.userAgent = 'App/1';
  await api.post('/payables', { name: 'Ana', note: undefined, member_id: null });
  expect(server.asked[0]).toMatchObject({
    method: 'POST',
    url: '/payables',
    body: '{"name":"Ana","member_id":null}',
    headers: {
      authorization: 'Bearer old',
      accept: 'application/json',
      'accept-language': 'nl',
      'accept-version': '11',
      'cache-control': 'no-cache, no-store',
      'content-type': 'application/json',
      'user-agent': 'App/1',
    },
  });
  expect(api.auth.languageTag).toBe('nl');
});

describe('retry', () => {
  test.each(['GET', 'POST'] as const)(
    'of a %s after a dropped connection: only a GET is retried',
    async (method) => {
      server.answer = (response) => response.destroy();
      const request = method === 'GET' ? api.get('/lists') : api.post('/lists', {});
      const failure = request.catch((error) => error);
      await until(() => onError.mock.calls.length === 1);

      await jest.advanceTimersByTimeAsync(1999);
      expect(server.asked).toHaveLength(1);
      if (method === 'GET') {
        await jest.advanceTimersByTimeAsync(1);
        await until(() => onError.mock.calls.length === 2);
        expect(server.asked).toHaveLength(2);
      }
      expect(await failure).toBeInstanceOf(NetworkError);
    },
  );

  test.each([
    ['the refreshed token when signed in', true, ['Bearer old', 'Bearer new']],
    ['no token when signed out', false, [undefined, undefined]],
  ])('after a 401 is sent with %s', async (_, isSignedIn, authorizations) => {
    if (isSignedIn) await signIn();
    await jest.advanceTimersByTimeAsync(15_000);
    const asked = () => server.asked.filter(({ url }) => url === '/lists');
    server.answer = (response) =>
      server.asked.at(-1)?.url === '/lists'
        ? json(response, {}, 401)
        : json(response, { access_token: 'new', refresh_token: 'r2', expires_in: 7200 });

    const failure = api.post('/lists', {}).catch((error) => error);
    await until(() => onError.mock.calls.length === 1);
    await jest.advanceTimersByTimeAsync(2000);
    expect(await failure).toBeInstanceOf(UnauthenticatedError);
    expect(asked().map(({ headers }) => headers.authorization)).toEqual(authorizations);
  });

  test('after a 401 is not sent if another user has signed in meanwhile', async () => {
    await signIn();
    server.answer = (response) => json(response, {}, 401);
    const failure = api.post('/lists', {}).catch((error) => error);
    await until(() => onError.mock.calls.length === 1);
    api.endSignIn();
    await signIn();
    await jest.advanceTimersByTimeAsync(2000);
    expect(await failure).toBeInstanceOf(SignedOutError);
    expect(server.asked).toHaveLength(1);
  });
});

test('a 401 that arrives after the sign-out does not reach the app-wide error handler', async () => {
  server.answer = (response) => {
    api.endSignIn();
    json(response, {}, 401);
  };
  await expect(api.get('/lists')).rejects.toThrow(SignedOutError);
  expect(onError).not.toHaveBeenCalled();
});

test('a 401 reaches the app-wide error handler from every call once there is no token', async () => {
  await signIn();
  server.answer = (response) => json(response, {}, 401);
  const request = () => api.post('/lists', {}, { onError: undefined, retryOn: undefined });
  await expect(request()).rejects.toThrow(UnauthenticatedError);
  expect(onError).not.toHaveBeenCalled();

  await TokenStorage.resetToken();
  await expect(request()).rejects.toThrow(UnauthenticatedError);
  expect(onError).toHaveBeenCalledTimes(1);
});

test('an image is not uploaded if the user signs out while the file is read', async () => {
  const upload = api.image('expenses', '7').patch('me.png', 'image/png', __filename);
  api.endSignIn();
  await expect(upload).rejects.toThrow(SignedOutError);
  expect(server.asked).toEqual([]);
});

test.each([
  ['reaches the app-wide error handler', {}, 1],
  ['skips the app-wide error handler with onError: undefined', { onError: undefined }, 0],
])('an error response %s', async (_, options, calls) => {
  server.answer = (response) => json(response, { message: 'No.' }, 422);
  await expect(api.post('/lists', {}, options)).rejects.toThrow(ZelvantoError);
  expect(onError).toHaveBeenCalledTimes(calls);
});

test.each([
  ['users', 'PATCH /users/7/avatar', 'name="avatar"; filename="me.png"'],
  ['expenses', 'PATCH /expenses/7/image', 'name="image"; filename="me.png"'],
] as const)('an image for %s is uploaded as multipart form data', async (type, request, part) => {
  await api.image(type, '7').patch('me.jpeg', 'image/png', __filename);
  const [{ method, url, headers, body }] = server.asked as [(typeof server.asked)[0]];
  expect(`${method} ${url}`).toBe(request);
  expect(headers['content-type']).toMatch(/^multipart\/form-data; boundary=/);
  expect(body).toContain(`${part}\r\nContent-Type: image/png`);
});
