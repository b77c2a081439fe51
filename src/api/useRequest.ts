import { useRef, useState } from 'react';
import { type ApiContextValue, getApiVersion, useApiContext } from './ApiProvider';
import type { CallOptions } from './client';
import {
  type AnswerHead,
  ApiError,
  errorBodyShape,
  UnauthenticatedError,
  ZelvantoError,
  type ZelvantoErrorBody,
} from './errors';
import type { Answer } from './fetchPipeline';
import { either, type Shape } from './shape';

/** `data` is the body that was returned, or the error body. The status is 0 without a response. */
type LastAnswer = AnswerHead & { ok: boolean; data?: unknown };

/**
 * For requests that a screen sends without a thunk. They return a body of the given shape, or the
 * error body of a 400, which the screen checks itself (see `handle`). Other failures are thrown.
 */
export function useRequest() {
  const context = useApiContext();
  const [runningCount, setRunningCount] = useState(0);
  const [error, setError] = useState<unknown>(null);
  const controller = useRef(new AbortController());
  const answer = useRef<LastAnswer>({ ok: false, status: 0, url: '' });

  const optionsFor = (route: string) => ({
    ...screenPolicy(context, route),
    signal: controller.current.signal,
  });

  async function bodyOf<Body>(shape: Shape<Body>, route: string, request: Promise<Answer>) {
    setRunningCount((count) => count + 1);
    setError(null);
    try {
      const received = await request.finally(() => setRunningCount((count) => count - 1));
      const data = readBody(received, shape);
      answer.current = { ok: received.ok, status: received.status, url: received.url, data };
      return data;
    } catch (failure) {
      answer.current = failedAnswer(failure, context.api.endpoint + route);
      setError(failure);
      throw failure;
    }
  }

  const { api } = context;
  return {
    loading: runningCount > 0,
    error,
    /** Up to date as soon as a request resolves, one render earlier than `loading`. */
    lastAnswer: () => answer.current,
    get: <Body>(shape: Shape<Body>, route: string) =>
      bodyOf(shape, route, api.get(route, optionsFor(route))),
    post: <Body>(shape: Shape<Body>, route: string, body?: object) =>
      bodyOf(shape, route, api.post(route, body, optionsFor(route))),
    put: <Body>(shape: Shape<Body>, route: string, body?: object) =>
      bodyOf(shape, route, api.put(route, body, optionsFor(route))),
    patch: <Body>(shape: Shape<Body>, route: string, body?: object) =>
      bodyOf(shape, route, api.patch(route, body, optionsFor(route))),
    delete: <Body>(shape: Shape<Body>, route: string) =>
      bodyOf(shape, route, api.delete(route, optionsFor(route))),
    abort: () => {
      controller.current.abort();
      controller.current = new AbortController();
    },
  };
}

/** Some routes send an error body with a 2xx status too. */
const readBody = <Body>(answer: Answer, shape: Shape<Body>): Body | ZelvantoErrorBody =>
  answer.ok ? answer.read(either(errorBodyShape, shape)) : answer.read(errorBodyShape);

function failedAnswer(failure: unknown, url: string): LastAnswer {
  if (failure instanceof ZelvantoError) {
    const { status, message, errors } = failure;
    return { ok: false, status, url, data: { message, errors } };
  }
  return { ok: false, status: failure instanceof ApiError ? failure.response.status : 0, url };
}

/** The options in which screen requests differ from thunk requests. */
const screenPolicy = (
  { api, onRequest, onResponse }: ApiContextValue,
  route: string,
): CallOptions => ({
  etag: false,
  modifiedSince: false,
  expectedStatus: 400,
  retryOn: async (attempt, failure) =>
    attempt < 1 && failure instanceof UnauthenticatedError && api.hasToken(),
  retryDelay: () => 0,
  requestInterceptor: async (url, init) => {
    await onRequest?.({ url, route, options: init });
    const authorised = await api.authorise(init);
    return {
      ...authorised,
      headers: {
        ...authorised.headers,
        'Content-Type': 'application/json',
        'Accept-Version': getApiVersion(route),
      },
    };
  },
  responseInterceptor: async (_url, response) => {
    await onResponse?.({ response });
    return response;
  },
});
