import { debounce } from 'es-toolkit/function';

/** Keeps what `read` gives when the page goes, for the page that a reload puts in its place. */
export type KeepForReload = (read: () => unknown) => () => void;
export type ReadAfterReload = () => unknown;
/** Tells when the browser goes back to a page from before the reload, and keeps that to itself. */
export type ListenForOlderPages = (onBack: () => void) => () => void;

/** Loads the page anew, for what another tab of the browser has left in the storage. */
export type ReloadSoon = () => void;

const ENTRY = 'beforeReload';
/** Longer than the other tab takes to store its state. */
const RELOAD_MS = 2000;

export const keepForReload: KeepForReload = (read) => {
  // Phones throw pages in the background away without a further word.
  const keep = () => {
    if (document.visibilityState === 'visible') return;
    sessionStorage.setItem(ENTRY, JSON.stringify({ address: location.href, value: read() }));
  };
  document.addEventListener('visibilitychange', keep);
  return () => {
    document.removeEventListener('visibilitychange', keep);
    // The app has crashed, and must not start where it did.
    sessionStorage.removeItem(ENTRY);
  };
};

export const readAfterReload: ReadAfterReload = () => {
  const entry = sessionStorage.getItem(ENTRY);
  // If it is what makes the app crash, the next start does without it.
  sessionStorage.removeItem(ENTRY);
  const { address, value } = JSON.parse(entry ?? '{}');
  // Somebody can also come back from another site, by a link that says more than the last one.
  return address === location.href ? value : undefined;
};

export const listenForOlderPages: ListenForOlderPages = (onBack) => {
  // Older browsers don't say where in their history they are.
  const { navigation }: { navigation?: Navigation } = window;
  const position = () => navigation?.currentEntry?.index ?? 0;
  let oldest = position();

  const follow = (event: PopStateEvent) => {
    if (position() >= oldest) return;
    oldest = position();
    event.stopImmediatePropagation();
    onBack();
  };
  window.addEventListener('popstate', follow);
  return () => window.removeEventListener('popstate', follow);
};

export const reloadSoon: ReloadSoon = debounce(() => location.reload(), RELOAD_MS);
