import { useRef, useState } from 'react';
import { type ApiContextValue, getApiVersion, useApiContext } from './ApiProvider';
import type { CallOptions } from './client';
import {
  type AnswerHead,
  errorBodyShape,
  UnauthenticatedError,
  type ZelvantoErrorBody,
} from './errors';
import type { Answer } from './fetchPipeline';
import { either, type Shape } from './shape';

type LastAnswer = AnswerHead & { ok: boolean };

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

  async function bodyOf<Body>(shape: Shape<Body>, request: Promise<Answer>) {
    setRunningCount((count) => count + 1);
    setError(null);
    try {
      const received = await request.finally(() => setRunningCount((count) => count - 1));
      answer.current = received;
      return readBody(received, shape);
    } catch (failure) {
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
      bodyOf(shape, api.get(route, optionsFor(route))),
    post: <Body>(shape: Shape<Body>, route: string, body?: object) =>
      bodyOf(shape, api.post(route, body, optionsFor(route))),
    put: <Body>(shape: Shape<Body>, route: string, body?: object) =>
      bodyOf(shape, api.put(route, body, optionsFor(route))),
    patch: <Body>(shape: Shape<Body>, route: string, body?: object) =>
      bodyOf(shape, api.patch(route, body, optionsFor(route))),
    delete: <Body>(shape: Shape<Body>, route: string) =>
      bodyOf(shape, api.delete(route, optionsFor(route))),
    abort: () => {
      controller.current.abort();
      controller.current = new AbortController();
    },
  };
}

/** Some routes send an error body with a 2xx status too. */
const readBody = <Body>(answer: Answer, shape: Shape<Body>): Body | ZelvantoErrorBody =>
  answer.ok ? answer.read(either(errorBodyShape, shape)) : answer.read(errorBodyShape);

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
    const { headers, ...authorised } = await api.authorise(init);
    return {
      ...authorised,
      // Checked again, because a failed token refresh may have signed the user out.
      credentials: (await api.hasToken()) ? 'omit' : 'include',
      headers: {
        ...headers,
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
