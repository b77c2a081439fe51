import { retry } from 'es-toolkit/function';
import { afterInteractions } from './afterInteractions';

export type LoadLater = <Code>(load: () => Promise<Code>) => Promise<Code>;
export type LoadAhead = (load: () => Promise<unknown>) => void;

const START_MS = 1000;

/** Loads a lazy chunk. While offline, it retries until the connection is back. */
export const loadLater: LoadLater = (load) =>
  retry(load, { delay: 1000, shouldRetry: () => !navigator.onLine });

/** Preloads a lazy chunk after app start, so that it is available offline. */
export const loadAhead: LoadAhead = (load) => {
  // In development, preloading would make the dev server build every screen.
  if (__DEV__) return;
  // A failed download is tried again when the screen is opened.
  setTimeout(() => afterInteractions(() => load().catch(() => undefined)), START_MS);
};
