/** Resolves when the page closes. Requests that are sent then need `keepalive`. */
export type WhenClosing = () => Promise<void>;

export const whenClosing: WhenClosing = () =>
  new Promise((resolve) => window.addEventListener('pagehide', () => resolve(), { once: true }));
