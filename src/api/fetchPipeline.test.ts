import { json, serve, until } from '@/testing/serve';
import {
  ApiError,
  NetworkError,
  NotFoundError,
  NotModifiedError,
  UnauthenticatedError,
  UnauthorizedError,
  ZelvantoError,
} from './errors';
import { fetchPipeline, type PipelineInit } from './fetchPipeline';

let server: Awaited<ReturnType<typeof serve>>;

beforeAll(async () => {
  server = await serve();
});
afterAll(() => server.close());

beforeEach(() => {
  server.asked.length = 0;
  fetchPipeline.clear();
});

const get = (path: string, init?: Partial<PipelineInit>) =>
  fetchPipeline(server.address + path, {
    method: 'GET',
    headers: {},
    timeoutInMs: 10_000,
    ...init,
  });

const refusal = { message: 'Please check.', errors: { name: ['Too long.'] } };

test.each([
  ['304', 304, undefined, NotModifiedError],
  ['401 with a message', 401, refusal, UnauthenticatedError],
  ['403 with a message', 403, refusal, UnauthorizedError],
  ['404 with a message', 404, refusal, NotFoundError],
  ['500 with a message', 500, refusal, ZelvantoError],
  ['500 without a message', 500, '<html>', ApiError],
  ['422 with an empty message', 422, { message: '' }, ZelvantoError],
])('status %s throws the matching error class', async (_, status, body, kind) => {
  server.answer = (response) => json(response, body, status);
  const failure = await get('/').catch((error) => error);
  expect(failure.constructor).toBe(kind);
  expect(failure.status ?? failure.response.status).toBe(status);
});

test.each([
  ['with field errors', refusal, { name: ['Too long.'] }],
  ['without field errors', { message: 'Please check.' }, {}],
  ['with odd field errors', { ...refusal, errors: { name: [''], city: {} } }, {}],
  [
    'that is only on a field',
    { message: null, errors: { name: 'Please check.' } },
    { name: ['Please check.'] },
  ],
])("an error response %s keeps the server's message", async (_, body, errors) => {
  server.answer = (response) => json(response, body, 422);
  await expect(get('/')).rejects.toMatchObject({ message: 'Please check.', errors });
});

describe('a repeated GET', () => {
  const validators = { ETag: '"1"', 'Last-Modified': 'Wed, 01 May 2024 12:00:00 GMT' };

  beforeEach(async () => {
    server.answer = (response) => json(response, [], 200, validators);
    await get('/lists?page=1', { cacheKey: 'lists' });
  });

  const conditions = () => {
    const { headers } = server.asked.at(-1) ?? {};
    return [headers?.['if-none-match'], headers?.['if-modified-since']];
  };

  test.each<[string, string, Partial<PipelineInit>, (string | undefined)[]]>([
    ['sends If-None-Match and If-Modified-Since', '/lists?page=1', {}, Object.values(validators)],
    ['sends no validators for another page', '/lists?page=2', {}, [undefined, undefined]],
    [
      'sends no validators when they are switched off',
      '/lists?page=1',
      { etag: false, modifiedSince: false },
      [undefined, undefined],
    ],
  ])('%s', async (_, path, init, expected) => {
    await get(path, { cacheKey: 'lists', ...init });
    expect(conditions()).toEqual(expected);
  });

  test.each([
    ['is dropped when its cache key is cleared', 'lists', undefined],
    ['is dropped when all cache keys are cleared', undefined, undefined],
    ['is kept when another cache key is cleared', 'friends', '"1"'],
  ])('has an ETag that %s', async (_, key, expected) => {
    fetchPipeline.clear(key);
    await get('/lists?page=1', { cacheKey: 'lists' });
    expect(conditions()[0]).toBe(expected);
  });

  test('sends no validators after a response body was cut off', async () => {
    server.answer = (response) => {
      response.writeHead(200, { ...validators, 'Content-Length': 100 }).write('[');
      setImmediate(() => response.destroy());
    };
    await expect(get('/lists?page=1', { cacheKey: 'lists' })).rejects.toThrow(NetworkError);

    server.answer = (response) => json(response, []);
    await get('/lists?page=1', { cacheKey: 'lists' });
    expect(conditions()).toEqual([undefined, undefined]);
  });
});

describe('timeout and abort', () => {
  const realDelay = (ms: number) =>
    new Promise((resolve) => jest.requireActual('node:timers').setTimeout(resolve, ms));

  beforeEach(() => jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick'] }));
  afterEach(() => jest.useRealTimers());

  test('a timeout throws NetworkError', async () => {
    server.answer = () => {};
    const failure = get('/').catch((error) => error);
    await until(() => server.asked.length === 1);
    jest.advanceTimersByTime(10_000);
    expect(await failure).toMatchObject({ name: 'NetworkError', reason: 'timeout' });
  });

  test.each([
    ['GET', 60_000],
    ['POST', 10_000],
  ] as const)('a %s whose body stalls fails after %i ms', async (method, limit) => {
    server.answer = (response) => response.writeHead(200).write('{');
    const settled = jest.fn();
    const failure = get('/', { method, timeoutInMs: 5000 }).catch((error) => error);
    failure.then(settled);
    await until(() => server.asked.length === 1);
    // Lets the headers arrive.
    await realDelay(100);
    jest.advanceTimersByTime(limit - 1);
    await realDelay(10);
    expect(settled).not.toHaveBeenCalled();
    jest.advanceTimersByTime(1);
    expect(await failure).toMatchObject({ name: 'NetworkError', reason: 'timeout' });
  });

  test('a body that ends early because of an abort, as on Android, is not used', async () => {
    const caller = new AbortController();
    const validators = { ETag: '"1"' };
    jest.spyOn(globalThis, 'fetch').mockImplementationOnce(async () => {
      const text = async () => {
        caller.abort('closed');
        return '';
      };
      return Object.assign(new Response(null, { headers: validators }), { text });
    });
    await expect(get('/', { signal: caller.signal })).rejects.toMatchObject({ reason: 'closed' });

    server.answer = (response) => json(response, []);
    await get('/');
    expect(server.asked.at(-1)?.headers['if-none-match']).toBeUndefined();
  });

  test('an aborted request is not retried', async () => {
    server.answer = () => {};
    const caller = new AbortController();
    const failure = get('/', { signal: caller.signal, retryOn: () => true }).catch(
      (error) => error,
    );
    await until(() => server.asked.length === 1);
    caller.abort('closed');
    expect(await failure).toMatchObject({ name: 'NetworkError', reason: 'closed' });
    expect(server.asked).toHaveLength(1);
  });

  test('an abort during the retry delay fails the request immediately', async () => {
    server.answer = (response) => response.destroy();
    const caller = new AbortController();
    const retryOn = jest.fn(() => true);
    const failure = get('/', { signal: caller.signal, retryOn, retryDelay: () => 2000 }).catch(
      (error) => error,
    );
    await until(() => retryOn.mock.calls.length === 1 && jest.getTimerCount() === 1);
    caller.abort();
    expect(await failure).toBeInstanceOf(NetworkError);
    expect(server.asked).toHaveLength(1);
  });
});
