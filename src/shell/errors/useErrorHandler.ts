import { StackActions } from '@react-navigation/native';
import { debounce, memoize } from 'es-toolkit/function';
import { useState } from 'react';
import { useApi } from '@/api/ApiProvider';
import type { Api } from '@/api/client';
import {
  ApiError,
  NotFoundError,
  UnauthenticatedError,
  UnauthorizedError,
  ZelvantoError,
} from '@/api/errors';
import { translate } from '@/localisation/i18n';
import type { PlainKey } from '@/localisation/keys';
import { leaveBy, navigationRef } from '../routing/navigationRef';
import { useDirectErrorHandlerContext } from './DirectErrorHandlerContext';

const BURST_MS = 500;

const LIST_PATHS = ['/lists', '/expenses', '/incomes', '/settles'];
const UNREACHABLE = [502, 503, 504];

/** The app-wide handler for failed requests that no screen handles itself. */
export function useErrorHandler() {
  const api = useApi();
  const { showNotification, logout } = useDirectErrorHandlerContext();
  // Debounced per error type: the first error of a burst shows immediately, the last after it.
  const [presentOf] = useState(() =>
    memoize((_kind: string) => debounce(present, BURST_MS, { edges: ['leading', 'trailing'] })),
  );
  return {
    onError: (error: Error) => presentOf(error.name)(error, { api, showNotification, logout }),
  };
}

type Services = {
  api: Api;
  showNotification: (text: string) => unknown;
  logout: () => unknown;
};

async function present(error: Error, { api, showNotification, logout }: Services) {
  if (error instanceof UnauthenticatedError) {
    // While a token is stored, the request layer refreshes it and retries.
    if (!(await api.hasToken())) await logout();
  } else if (error instanceof ZelvantoError) {
    showNotification(error.message);
  } else if (error instanceof ApiError) {
    const refusal = refusalOf(error);
    if (refusal) returnToTop();
    const key = refusal ?? outageOf(error);
    if (key) showNotification(translate(key));
  }
}

/** The text key for a 403 or 404 which means that the screen's list is no longer accessible. */
function refusalOf(error: ApiError): PlainKey | undefined {
  const { url } = error.response;
  if (!LIST_PATHS.some((path) => url.includes(path))) return undefined;
  if (error instanceof NotFoundError) return 'toasts.lists.404';
  if (error instanceof UnauthorizedError) return 'toasts.lists.403';
}

function outageOf({ response: { status } }: ApiError): PlainKey | undefined {
  if (UNREACHABLE.includes(status)) return 'toasts.api_error.zelvanto_unreachable';
  if (status >= 500) return 'toasts.api_error.generic_error';
}

function returnToTop() {
  if (!navigationRef.isReady()) return;
  leaveBy(StackActions.popToTop());
}
