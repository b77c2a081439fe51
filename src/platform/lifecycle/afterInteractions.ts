/**
 * Runs the task when the JS thread is idle, at the latest after `timeout` ms. Returns a function that
 * cancels it.
 */
export function afterInteractions(task: () => void, timeout = 1000): () => void {
  // Safari has no requestIdleCallback.
  if (!globalThis.requestIdleCallback) {
    const timer = setTimeout(task, 50);
    return () => clearTimeout(timer);
  }
  const handle = requestIdleCallback(task, { timeout });
  return () => cancelIdleCallback(handle);
}
