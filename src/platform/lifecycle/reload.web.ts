import { debounce } from 'es-toolkit/function';
import { tabStorage } from '../storage/siteStorage.web';

/** Saves the result of `read` when the page is hidden, to restore it after a reload. */
export type KeepForReload = (read: () => unknown) => () => void;
/** `link` is the path by which the user came back instead, for example from a bank's page. */
export type ReadAfterReload = () => { value?: unknown; link?: string };
/**
 * Adds history entries for the screens that can be gone back to, if another site has led back by a
 * link. The entries from before lie beneath that site's.
 */
export type AddOlderPages = (count: number) => void;
/**
 * Makes all history entries but the current one older pages: those from before a reload, and those of
 * the previous user, whose screens React Navigation would open again.
 */
export type CloseOlderPages = () => void;
/**
 * Hides the popstate events of older pages from React Navigation. Going back to one calls `goBack`, and
 * leaves the app if that returns false, because no screen is left to go back to.
 */
export type ListenForOlderPages = (goBack: () => boolean) => () => void;

/**
 * Hides the page and reloads it, to pick up what another browser tab has written to the storage. With
 * `hasSignedOut` there, the page and its address are somebody else's, so the app starts anew.
 */
export type ReloadSoon = (hasSignedOut: boolean) => void;

const ENTRY = 'beforeReload';
/** Longer than the other tab takes to persist its state. */
const RELOAD_MS = 2000;

export const keepForReload: KeepForReload = (read) => {
  // Saves on visibilitychange: mobile browsers discard background pages without an unload event.
  const keep = () => {
    // A duplicated tab gets a copy of the storage, and must not open what this one showed earlier.
    if (document.visibilityState === 'visible') return tabStorage.removeItem(ENTRY);
    tabStorage.setItem(ENTRY, JSON.stringify({ address: location.href, value: read() }));
  };
  document.addEventListener('visibilitychange', keep);
  return () => {
    document.removeEventListener('visibilitychange', keep);
    // This cleanup runs after a crash, and the app must not restore the state that crashed.
    tabStorage.removeItem(ENTRY);
  };
};

export const readAfterReload: ReadAfterReload = () => {
  const entry = tabStorage.getItem(ENTRY);
  // Read only once: if the saved value crashes the app, the next start works without it.
  tabStorage.removeItem(ENTRY);
  const { address, value } = JSON.parse(entry ?? '{}');
  const { href, pathname, search } = location;
  return { value, link: address === href ? undefined : pathname + search };
};

// Older browsers lack the Navigation API, so the history index is unknown.
const { navigation }: { navigation?: Navigation } = window;

export const addOlderPages: AddOlderPages = (count) => {
  const [start] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  if (!navigation || start?.type !== 'navigate') return;
  // Browsers skip these entries until the user has pressed something on the page.
  for (let left = count; left > 0; left--) window.history.pushState(null, '');
};

let olderPages = new Set<string>();
let firstIndex = 0;

/** Makes the current history entry the first one of the screens that are open. */
export function startAtCurrentEntry() {
  const { key = '', index = 0 } = navigation?.currentEntry ?? {};
  olderPages = new Set(navigation?.entries().map((entry) => entry.key));
  olderPages.delete(key);
  firstIndex = index;
}

export const closeOlderPages: CloseOlderPages = () => {
  if (!navigation) return;
  // React Navigation forgets its entries when it doesn't know the current one.
  window.history.replaceState(null, '');
  // After a sign-out it first goes back past the closed screens, and then writes the entry to start at.
  const close = ({ navigationType }: NavigationCurrentEntryChangeEvent) => {
    if (navigationType === 'traverse') return;
    navigation.removeEventListener('currententrychange', close);
    startAtCurrentEntry();
  };
  navigation.addEventListener('currententrychange', close);
};

export const listenForOlderPages: ListenForOlderPages = (goBack) => {
  const follow = (event: PopStateEvent) => {
    const { key = '', index = 0 } = navigation?.currentEntry ?? {};
    if (!olderPages.has(key)) return;
    event.stopImmediatePropagation();
    const isBack = index < firstIndex;
    if (isBack) {
      // From now on it is the entry of the screen that this leads to.
      window.history.replaceState(null, '', navigation?.entries()[firstIndex]?.url);
      startAtCurrentEntry();
    }
    // A page ahead has no screen either. WebKit has crashed when this ran within the event.
    if (!isBack || !goBack()) setTimeout(() => window.history.back());
  };
  window.addEventListener('popstate', follow);
  return () => window.removeEventListener('popstate', follow);
};

let isOthersPage = false;
const reload = debounce(() => {
  if (isOthersPage) location.replace('/');
  else location.reload();
}, RELOAD_MS);

export const reloadSoon: ReloadSoon = (hasSignedOut) => {
  document.body.style.visibility = 'hidden';
  isOthersPage ||= hasSignedOut;
  reload();
};
