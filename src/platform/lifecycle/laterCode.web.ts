import { retry } from 'es-toolkit/function';
import { afterInteractions } from './afterInteractions';

export type LoadLater = <Code>(load: () => Promise<Code>) => Promise<Code>;
export type LoadAhead = (load: () => Promise<unknown>) => void;

const START_MS = 1000;

/** Fetches code that did not come with the page. Without internet it waits for it. */
export const loadLater: LoadLater = (load) =>
  retry(load, { delay: 1000, shouldRetry: () => !navigator.onLine });

/** Fetches it once the app has started, so that it is there when the internet is not. */
export const loadAhead: LoadAhead = (load) => {
  // The development server would have to build every screen for it.
  if (__DEV__) return;
  setTimeout(() => afterInteractions(() => load().catch(() => undefined)), START_MS);
};
