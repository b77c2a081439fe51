import { crashlytics } from '@/platform/services/crashReports';

const RETRY_MS = 5000;

/**
 * Wraps a function that writes whatever is not on the disk yet. Its runs never overlap, a failed
 * one is repeated until one succeeds, and the result never rejects.
 */
export function retriedWrites(writeChanges: () => Promise<void>, what: string) {
  let lastWrite = Promise.resolve();
  let retry: ReturnType<typeof setTimeout> | undefined;
  let isFailing = false;

  async function attempt() {
    clearTimeout(retry);
    try {
      await writeChanges();
      isFailing = false;
    } catch (error) {
      if (!isFailing) crashlytics.recordError(error, `${what} not stored`);
      isFailing = true;
      retry = setTimeout(flush, RETRY_MS);
    }
  }

  function flush() {
    lastWrite = lastWrite.then(attempt);
    return lastWrite;
  }

  return flush;
}
