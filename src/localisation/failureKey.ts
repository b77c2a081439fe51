import { ApiError, NetworkError, NotFoundError, UnauthorizedError } from '@/api/errors';
import type { PlainKey } from './keys';

/** The text for a failure that comes without a message from the server. */
export function failureKey(error: unknown): PlainKey {
  if (error instanceof UnauthorizedError) return 'errors.unauthorized';
  if (error instanceof NotFoundError) return 'errors.not_found';
  return error instanceof ApiError || error instanceof NetworkError
    ? 'toasts.api_error.zelvanto_unreachable'
    : 'toasts.api_error.generic_error';
}
