/** Keeps what `read` gives when the page goes, for the page that a reload puts in its place. */
export type KeepForReload = (read: () => unknown) => () => void;
export type ReadAfterReload = () => unknown;

const ENTRY = 'beforeReload';

export const keepForReload: KeepForReload = (read) => {
  const keep = () =>
    sessionStorage.setItem(ENTRY, JSON.stringify({ address: location.href, value: read() }));
  window.addEventListener('pagehide', keep);
  return () => window.removeEventListener('pagehide', keep);
};

export const readAfterReload: ReadAfterReload = () => {
  const entry = sessionStorage.getItem(ENTRY);
  // If it is what makes the app crash, the next start does without it.
  sessionStorage.removeItem(ENTRY);
  const { address, value } = JSON.parse(entry ?? '{}');
  // Somebody can also come back from another site, by a link that says more than the last one.
  return address === location.href ? value : undefined;
};
