import { retry } from 'es-toolkit/function';
import { afterInteractions } from './afterInteractions';
import { splashHidden } from './splashHidden';

export type LoadLater = <Code>(load: () => Promise<Code>) => Promise<Code>;
export type LoadAhead = (load: () => Promise<unknown>) => void;

/** Runs a dynamic import. It retries for as long as the browser is offline, else twice. */
export const loadLater: LoadLater = (load) =>
  retry(load, { delay: 1000, shouldRetry: (_, attempt) => attempt < 2 || !navigator.onLine });

/** Prefetches code once the first screen is visible, so that it is there when going offline. */
export const loadAhead: LoadAhead = async (load) => {
  // The development server would have to build every screen for it.
  if (__DEV__) return;
  await splashHidden;
  // A failed prefetch is repeated by `loadLater` when the code is needed.
  afterInteractions(() => load().catch(() => undefined));
};
