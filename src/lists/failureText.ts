import { NetworkError, NotFoundError, UnauthorizedError, ZelvantoError } from '@/api/errors';
import type { Translate } from '@/localisation/i18n';

/** The toast for a failed request about a list. */
export function failureText(error: unknown, t: Translate) {
  if (error instanceof ZelvantoError) return error.message;
  if (error instanceof UnauthorizedError) return t('toasts.lists.403');
  if (error instanceof NotFoundError) return t('toasts.lists.404');
  if (error instanceof NetworkError) return t('toasts.api_error.zelvanto_unreachable');
  return t('toasts.api_error.generic_error');
}
