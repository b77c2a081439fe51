import { ErrorLogger } from '@/platform/services/crashReports';
import { ApiError, NetworkError, OAuthError, ZelvantoError } from './errors';

const REQUEST_ERRORS = [ApiError, ZelvantoError, NetworkError, OAuthError];
// Matched by name: an abort is a DOMException in browsers and a plain Error on phones.
const CANCELLATIONS: unknown[] = ['AbortError', 'OAuthCancelledError'];

// An error that is shown and then rethrown reaches more than one catch.
const reported = new WeakSet<Error>();

/**
 * For every catch that carries on after an error. Ignores failed requests and cancellations, and
 * sends anything else, such as a TypeError, to the crash reporter. Shows nothing to the user.
 */
export function reportUnexpected(error: unknown): undefined {
  if (REQUEST_ERRORS.some((type) => error instanceof type)) return;
  if (CANCELLATIONS.includes((error as Error | null | undefined)?.name)) return;
  if (error instanceof Error) {
    if (reported.has(error)) return;
    reported.add(error);
  }
  ErrorLogger.captureException(error);
}
