/** Keeps what `read` gives when the page goes, for the page that a reload puts in its place. */
export type KeepForReload = (read: () => unknown) => () => void;
export type ReadAfterReload = () => unknown;

const ENTRY = 'beforeReload';

export const keepForReload: KeepForReload = (read) => {
  const keep = () =>
    sessionStorage.setItem(ENTRY, JSON.stringify({ path: location.pathname, value: read() }));
  window.addEventListener('pagehide', keep);
  return () => window.removeEventListener('pagehide', keep);
};

export const readAfterReload: ReadAfterReload = () => {
  const { path, value } = JSON.parse(sessionStorage.getItem(ENTRY) ?? '{}');
  return path === location.pathname ? value : undefined;
};
