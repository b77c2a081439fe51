import { delay } from 'es-toolkit/promise';
import {
  ApiError,
  errorBodyShape,
  NetworkError,
  NotFoundError,
  NotModifiedError,
  SignedOutError,
  UnauthenticatedError,
  UnauthorizedError,
  ZelvantoError,
} from './errors';
import { orAbsent, type Shape, UNREADABLE, Unreadable } from './shape';

export const TIMEOUT_IN_MS = 10_000;
/** For the body of a GET: on a slow line, a page of a list needs longer than other responses. */
const LONG_BODY_IN_MS = 60_000;

/** Lasts until the next sign-out. */
export type SignIn = { readonly hasEnded: boolean };

export type PipelineInit = {
  method: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';
  headers: Record<string, string>;
  body?: string | FormData;
  credentials?: RequestCredentials;
  redirect?: RequestRedirect;
  referrerPolicy?: ReferrerPolicy;
  /** Lets a request with a small body outlive the page that sent it. */
  keepalive?: boolean;
  signal?: AbortSignal;
  /** The sign-in in which the request began. Once it has ended, the request fails. */
  signIn?: SignIn;
  /** Per attempt, until the response headers arrive. The body then has a timeout of its own. */
  timeoutInMs: number;
  /** Attempts count from 0. */
  retryOn?: (attempt: number, error: unknown) => boolean | Promise<boolean>;
  retryDelay?: (attempt: number) => number;
  requestInterceptor?: (url: string, init: PipelineInit) => Promise<PipelineInit>;
  responseInterceptor?: (url: string, answer: Answer) => Promise<Answer>;
  responseErrorInterceptor?: (url: string, error: unknown, init: PipelineInit) => Promise<void>;
  /** A response with this status is returned like a 2xx instead of thrown. */
  expectedStatus?: number;
  /** Groups requests whose ETag and Last-Modified values are cleared together. Default: the URL. */
  cacheKey?: string;
  etag?: boolean;
  modifiedSince?: boolean;
  /** Whether reads that are under way may lack what this request does. Default: unless it is a GET. */
  isChange?: boolean;
  onError?: (error: Error, init: PipelineInit) => unknown;
};

/** A response whose body has been read completely. */
export type Answer = Pick<Response, 'ok' | 'status' | 'url'> & {
  /** The parsed body; undefined if it is empty. Throws ApiError unless it has this shape. */
  read: <Body>(shape: Shape<Body>) => Body;
};

type Send<Result = Response> = (url: string, init: PipelineInit) => Promise<Result>;

type Validator = { value: string; arrivedAt: number };

/** The latest ETag or Last-Modified values: by cache key, then by URL. */
type Validators = Map<string, Map<string, Validator>>;

const etags: Validators = new Map();
const modificationTimes: Validators = new Map();

/** Counts reads, changes and validators, to tell which came first. */
let clock = 0;
let lastChange = 0;

function overtakeReads() {
  lastChange = ++clock;
}

/** See `Api.startRead`. */
function startRead() {
  const start = ++clock;
  return () => {
    if (lastChange < start) return true;
    // The responses won't be stored, so a later 304 would refer to data that isn't there.
    for (const group of [...etags.values(), ...modificationTimes.values()]) {
      for (const [url, { arrivedAt }] of group) if (arrivedAt > start) group.delete(url);
    }
    return false;
  };
}

const retryStage =
  (send: Send<Answer>): Send<Answer> =>
  async (url, init) => {
    for (let attempt = 0; ; attempt++) {
      try {
        return await send(url, init);
      } catch (error) {
        if (init.signal?.aborted || !(await init.retryOn?.(attempt, error))) throw error;
        await delay(init.retryDelay?.(attempt) ?? 0, { signal: init.signal }).catch(() => {
          throw error;
        });
      }
    }
  };

const changeStage =
  (send: Send<Answer>): Send<Answer> =>
  (url, init) => {
    const { isChange = init.method !== 'GET' } = init;
    // Also after a failure: only the response may have been lost.
    return isChange ? send(url, init).finally(overtakeReads) : send(url, init);
  };

function requireSignIn(url: string, { signIn }: PipelineInit) {
  if (signIn?.hasEnded) throw new SignedOutError(url);
}

const interceptorStage =
  (send: Send<Answer>): Send<Answer> =>
  async (url, givenInit) => {
    const init = (await givenInit.requestInterceptor?.(url, givenInit)) ?? givenInit;
    // Checked after the interceptor, which may have added the next user's token.
    requireSignIn(url, init);
    try {
      const received = await send(url, init);
      const answer = (await init.responseInterceptor?.(url, received)) ?? received;
      if (!answer.ok && answer.status !== init.expectedStatus) {
        throw errorOf(answer, init.cacheKey ?? url);
      }
      requireSignIn(url, init);
      return answer;
    } catch (error) {
      // A late 401 must not sign the next user out.
      requireSignIn(url, init);
      await init.responseErrorInterceptor?.(url, error, init);
      throw error;
    }
  };

async function readWhole(response: Response, url: string, init: PipelineInit): Promise<Answer> {
  // The validators are already cached, so the next request would get a 304 for a lost body.
  const forgetValidators = () => fetchPipeline.clear(init.cacheKey ?? url);
  const lose = (cause?: unknown) => {
    forgetValidators();
    throw new NetworkError(cause, url, init);
  };
  const head = { ok: response.ok, status: response.status, url: response.url };
  const text = await response.text().catch(lose);
  // On Android, the body of an aborted request ends early, without an error.
  if (init.signal?.aborted) lose();

  function read<Body>(shape: Shape<Body>) {
    const json = parse(text, head);
    const body = json instanceof Unreadable ? json : shape(json);
    if (!(body instanceof Unreadable)) return body;
    forgetValidators();
    if (body !== json) body.report('answer');
    throw new ApiError(head);
  }
  return { ...head, read };
}

function parse(text: string, { ok }: Pick<Response, 'ok'>): unknown {
  try {
    return text.trim() === '' ? undefined : JSON.parse(text);
  } catch {
    // A 200 can hold a captive portal's page, or on Android half a body. The page that comes with
    // a failure says no more than its status.
    return ok ? UNREADABLE : undefined;
  }
}

const ERRORS_BY_STATUS: Record<number, typeof ApiError> = {
  401: UnauthenticatedError,
  403: UnauthorizedError,
  404: NotFoundError,
};

function errorOf(answer: Answer, cacheKey: string) {
  if (answer.status === 304) return new NotModifiedError(answer, cacheKey);
  const StatusError = ERRORS_BY_STATUS[answer.status];
  if (StatusError) return new StatusError(answer);

  const body = answer.read(orAbsent(errorBodyShape));
  return body ? new ZelvantoError(answer.status, body.message, body.errors) : new ApiError(answer);
}

/** Reads the whole response. Aborts on timeout or when the caller's signal aborts. */
export const requestBuilder =
  (send: Send): Send<Answer> =>
  async (url, init) => {
    const { signal, timeoutInMs } = init;
    const controller = new AbortController();
    // React Native's AbortSignal has no `reason`.
    let reason: unknown;
    const abort = (why: unknown) => {
      reason = why;
      controller.abort(why);
    };
    const abortWithCaller = () => abort(signal?.reason);

    if (signal?.aborted) abortWithCaller();
    signal?.addEventListener('abort', abortWithCaller);
    const abortIn = (ms: number) => setTimeout(() => abort('timeout'), ms);
    let timer = abortIn(timeoutInMs);
    try {
      const attempt = { ...init, signal: controller.signal };
      const response = await send(url, attempt);
      clearTimeout(timer);
      timer = abortIn(init.method === 'GET' ? LONG_BODY_IN_MS : TIMEOUT_IN_MS);
      return await readWhole(response, url, attempt);
    } catch (error) {
      throw controller.signal.aborted ? new NetworkError(error, url, init, reason) : error;
    } finally {
      clearTimeout(timer);
      signal?.removeEventListener('abort', abortWithCaller);
    }
  };

/** Makes a GET conditional on the cached ETag or Last-Modified; a 304 becomes NotModifiedError. */
const conditionalStage =
  (
    validators: Validators,
    option: 'etag' | 'modifiedSince',
    conditionHeader: string,
    validatorHeader: string,
  ) =>
  (send: Send): Send =>
  async (url, init) => {
    if (init.method !== 'GET' || init[option] === false) return send(url, init);

    const { cacheKey = url } = init;
    const group = validators.get(cacheKey) ?? new Map<string, Validator>();
    validators.set(cacheKey, group);
    const known = group.get(url)?.value;
    const condition = known && { [conditionHeader]: known };
    const answer = await send(url, { ...init, headers: { ...init.headers, ...condition } });

    const received = answer.headers.get(validatorHeader);
    // No effect if the cache key was cleared meanwhile. Intended: the data may be discarded too.
    if (answer.ok && received) group.set(url, { value: received, arrivedAt: ++clock });
    return answer;
  };

const modifiedSinceStage = conditionalStage(
  modificationTimes,
  'modifiedSince',
  'If-Modified-Since',
  'Last-Modified',
);

const etagStage = conditionalStage(etags, 'etag', 'If-None-Match', 'ETag');

export const transportStage: Send = async (url, init) => {
  // An HTTP cache would turn the server's 304 into a 200, and keep responses unencrypted after a
  // logout. Expo's fetch ignores the `cache` option, so the header says it too.
  const directives = [init.headers['Cache-Control'], 'no-store'].filter(Boolean).join(', ');
  const headers = { ...init.headers, 'Cache-Control': directives };
  try {
    return await fetch(url, { ...init, headers, cache: 'no-store' });
  } catch (error) {
    throw new NetworkError(error, url, init);
  }
};

const forget = (validators: Validators, cacheKey?: string) =>
  cacheKey === undefined ? validators.clear() : validators.delete(cacheKey);

const clearModifiedSinceCache = (cacheKey?: string) => forget(modificationTimes, cacheKey);
const clearEtagCache = (cacheKey?: string) => forget(etags, cacheKey);

/** Returns a 2xx response and throws a typed error for any other status. */
export const fetchPipeline = Object.assign(
  // The interceptors run for every attempt, so that a retry gets the refreshed token.
  changeStage(
    retryStage(interceptorStage(requestBuilder(modifiedSinceStage(etagStage(transportStage))))),
  ),
  {
    startRead,
    overtakeReads,
    clear: (cacheKey?: string) => {
      clearModifiedSinceCache(cacheKey);
      clearEtagCache(cacheKey);
    },
  },
);
