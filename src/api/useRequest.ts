import { useRef, useState } from 'react';
import { type ApiContextValue, getApiVersion, useApiContext } from './ApiProvider';
import type { CallOptions } from './client';
import { type AnswerHead, UnauthenticatedError } from './errors';
import { type Answer, optionalBody } from './fetchPipeline';

type LastAnswer = AnswerHead & { ok: boolean };

/**
 * For requests that a screen sends without a thunk. They return the parsed body, also for a 400,
 * which the screen checks itself (see `handle`). Every other failure is thrown.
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

  async function bodyOf<Body>(request: Promise<Answer>): Promise<Body> {
    setRunningCount((count) => count + 1);
    setError(null);
    try {
      const received = await request.finally(() => setRunningCount((count) => count - 1));
      answer.current = received;
      return await optionalBody(received);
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
    get: <Body>(route: string) => bodyOf<Body>(api.get(route, optionsFor(route))),
    post: <Body>(route: string, body?: object) =>
      bodyOf<Body>(api.post(route, body, optionsFor(route))),
    put: <Body>(route: string, body?: object) =>
      bodyOf<Body>(api.put(route, body, optionsFor(route))),
    patch: <Body>(route: string, body?: object) =>
      bodyOf<Body>(api.patch(route, body, optionsFor(route))),
    delete: <Body>(route: string) => bodyOf<Body>(api.delete(route, optionsFor(route))),
    abort: () => {
      controller.current.abort();
      controller.current = new AbortController();
    },
  };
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
