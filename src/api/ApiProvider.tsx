import { createContext, type PropsWithChildren, use, useLayoutEffect } from 'react';
import { API_V9, API_V11, type Api } from './client';
import type { Answer, PipelineInit } from './fetchPipeline';

/** Callbacks for requests sent with `useRequest`. The request awaits them. */
type Observers = {
  onRequest?: (request: { url: string; route: string; options: PipelineInit }) => unknown;
  onResponse?: (answer: { response: Answer }) => unknown;
};

export type ApiContextValue = Observers & { api: Api };

type ApiProviderProps = PropsWithChildren<
  ApiContextValue & {
    /** The app's language. While undefined, the client keeps the device's language. */
    locale?: string;
    onError?: (failure: { error: Error }) => unknown;
  }
>;

const ApiContext = createContext<ApiContextValue | null>(null);

export function ApiProvider({
  api,
  locale,
  onRequest,
  onResponse,
  onError,
  children,
}: ApiProviderProps) {
  // A layout effect, so that it runs before the effects in which the first screens send requests.
  useLayoutEffect(() => {
    configure(api, locale, (error) => onError?.({ error }));
  }, [api, locale, onError]);

  return <ApiContext value={{ api, onRequest, onResponse }}>{children}</ApiContext>;
}

function configure(api: Api, locale: string | undefined, onError: (error: Error) => unknown) {
  api.onError = onError;
  if (locale) api.languageTag = locale;
}

export function useApiContext() {
  const context = use(ApiContext);
  if (!context) throw new Error('useApi is not used within ApiProvider.');
  return context;
}

export const useApi = () => useApiContext().api;

export const getApiVersion = (route?: string) =>
  route?.startsWith('/payables') ? API_V9 : API_V11;
