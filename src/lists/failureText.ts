import { NetworkError, ZelvantoError } from '@/api/errors';
import type { Translate } from '@/localisation/i18n';

/** The toast for a failed request of the list screen. */
export function failureText(error: unknown, t: Translate) {
  if (error instanceof ZelvantoError) return error.message;
  if (error instanceof NetworkError) return t('toasts.api_error.zelvanto_unreachable');
  return t('toasts.api_error.generic_error');
}
