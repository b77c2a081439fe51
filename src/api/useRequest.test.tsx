import { act, renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { json, serve, until } from '@/testing/serve';
import { ApiProvider, useApi } from './ApiProvider';
import { Api } from './client';
import { ApiError, NetworkError, UnauthenticatedError, ZelvantoError } from './errors';
import { handle } from './handle';
import { record, text } from './shape';
import { TokenStorage } from './tokenStorage';
import { useRequest } from './useRequest';

const named = record({ name: text });

let server: Awaited<ReturnType<typeof serve>>;
let api: Api;
const watch = { onRequest: jest.fn(), onResponse: jest.fn(), onError: jest.fn() };

beforeAll(async () => {
  server = await serve();
});
afterAll(() => server.close());

beforeEach(async () => {
  server.asked.length = 0;
  server.answer = (response) => json(response, { name: 'Trip' });
  api = new Api(server.address, 'en-GB', undefined, 'zelvanto-ios', server.address, TokenStorage);
  await TokenStorage.resetToken();
});

const renderRequest = () =>
  renderHook(useRequest, {
    wrapper: ({ children }: PropsWithChildren) => (
      <ApiProvider api={api} locale="nl" {...watch}>
        {children}
      </ApiProvider>
    ),
  }).result;

test.each([
  ['/payables/42', '9'],
  ['/payment_requests/42', '11'],
])("%s is requested with its API version and the app's language", async (route, version) => {
  const request = renderRequest();
  expect(await act(() => request.current.get(named, route))).toEqual({ name: 'Trip' });
  expect(server.asked[0]?.headers).toMatchObject({
    'accept-version': version,
    'accept-language': 'nl',
    'content-type': 'application/json',
  });
  expect(watch.onRequest).toHaveBeenCalledWith(expect.objectContaining({ route }));
  expect(watch.onResponse.mock.calls[0][0].response).toMatchObject({ status: 200 });
});

test('a 400 returns its body to the screen; other error statuses throw', async () => {
  const refusal = { message: 'No.', errors: { name: ['Too long.'] } };
  const request = renderRequest();

  server.answer = (response) => json(response, refusal, 400);
  const body = await act(() => request.current.post(named, '/lists', {}));
  expect(body).toEqual(refusal);
  expect(() => handle(request.current.lastAnswer(), body)).toThrow(ZelvantoError);
  expect(watch.onError).not.toHaveBeenCalled();

  server.answer = (response) => json(response, refusal, 422);
  await act(() => expect(request.current.post(named, '/lists', {})).rejects.toThrow(ZelvantoError));
  expect(request.current.error).toBeInstanceOf(ZelvantoError);
  expect(watch.onError).toHaveBeenCalledTimes(1);
});

test('the last answer has its data, and is replaced by a failed one', async () => {
  const request = renderRequest();
  await act(() => request.current.get(named, '/lists'));
  expect(request.current.lastAnswer()).toMatchObject({ ok: true, data: { name: 'Trip' } });

  server.answer = (response) => json(response, { message: 'Down.' }, 500);
  await act(() => expect(request.current.get(named, '/lists')).rejects.toThrow());
  expect(request.current.lastAnswer()).toMatchObject({
    ok: false,
    status: 500,
    data: { message: 'Down.' },
  });
});

test.each([
  ['retried once when signed in', true, 2],
  ['not retried when signed out', false, 1],
])('a request that gets a 401 is %s', async (_, isSignedIn, count) => {
  if (isSignedIn) {
    await TokenStorage.storeTokenResponse({
      access_token: 'a',
      refresh_token: 'r',
      expires_in: 7200,
    });
  }
  server.answer = (response) => json(response, {}, 401);
  const request = renderRequest();
  await act(() =>
    expect(request.current.get(named, '/lists')).rejects.toThrow(UnauthenticatedError),
  );
  expect(server.asked).toHaveLength(count);
});

test('abort() cancels the running request but not the next one', async () => {
  server.answer = () => {};
  const request = renderRequest();
  let failure: Promise<unknown> = Promise.resolve();
  await act(async () => {
    failure = request.current.get(named, '/lists').catch((error) => error);
    await until(() => server.asked.length === 1);
  });
  expect(request.current.loading).toBe(true);

  await act(async () => {
    request.current.abort();
    expect(await failure).toBeInstanceOf(NetworkError);
  });
  expect(request.current.loading).toBe(false);
  expect(server.asked).toHaveLength(1);

  server.answer = (response) => json(response, { name: 'Trip' });
  expect(await act(() => request.current.get(named, '/lists'))).toEqual({ name: 'Trip' });
});

test('useApi throws outside ApiProvider', () => {
  jest.spyOn(console, 'error').mockImplementation();
  expect(() => renderHook(useApi)).toThrow('useApi is not used within ApiProvider.');
});

test.each([
  ['an error body with status 201', 201, { message: 'No.' }, ZelvantoError],
  ['any other body with status 500', 500, {}, ApiError],
])('handle throws for %s', (_, status, body, kind) => {
  expect(() => handle({ status, url: '' }, body)).toThrow(kind);
});

test('handle returns the result of onSuccess, or the body when that is undefined', () => {
  const answer = { status: 200, url: '' };
  const body = { list: { id: 'l1' } };
  expect(handle(answer, body, ({ list }) => list)).toBe(body.list);
  expect(handle(answer, body, () => undefined)).toBe(body);
});
