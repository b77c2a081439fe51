import { useApi } from '@/api/ApiProvider';
import {
  ApiError,
  NetworkError,
  NotFoundError,
  UnauthenticatedError,
  UnauthorizedError,
  ZelvantoError,
} from '@/api/errors';
import type { PlainKey } from '@/localisation/keys';
import { useTranslation } from '@/localisation/useTranslation';
import { ErrorPresentationStyle, ErrorTypes } from '@/money/forms/errorKeys';
import { useDirectErrorHandlerContext } from './DirectErrorHandlerContext';

type Tools = {
  /** Shows a kind of error, a key or a finished text. */
  presentErrorFunc: (message: string) => unknown;
};

type Presenter<Failure> = (error: Failure, tools: Tools) => unknown;

type Presenters = {
  notFoundErrorFunc: Presenter<NotFoundError>;
  unauthorizedErrorFunc: Presenter<UnauthorizedError>;
  zelvantoErrorFunc: Presenter<ZelvantoError>;
  zelvantoUnavailableFunc: Presenter<ApiError>;
  networkErrorFunc: Presenter<NetworkError>;
  genericErrorFunc: Presenter<unknown>;
};

export type DirectErrorHandlerOptions = Partial<Presenters & Tools> & {
  style?: ErrorPresentationStyle;
  /** What to say instead, by the kind of error or the message. */
  error_translations?: Record<string, PlainKey>;
};

const DEFAULT_ERROR_TRANSLATION_KEYS: Record<string, PlainKey> = {
  [ErrorTypes.NotFound]: 'errors.not_found',
  [ErrorTypes.Unauthorized]: 'errors.unauthorized',
  [ErrorTypes.Network]: 'errors.network',
  [ErrorTypes.Fallback]: 'errors.fallback',
  [ErrorTypes.ZelvantoUnavailable]: 'errors.zelvanto_unavailable',
};

const presentKind =
  (kind: ErrorTypes): Presenter<unknown> =>
  (_error, { presentErrorFunc }) =>
    presentErrorFunc(kind);

const DEFAULT_PRESENTERS: Presenters = {
  notFoundErrorFunc: presentKind(ErrorTypes.NotFound),
  unauthorizedErrorFunc: presentKind(ErrorTypes.Unauthorized),
  zelvantoErrorFunc: ({ message }, { presentErrorFunc }) => presentErrorFunc(message),
  zelvantoUnavailableFunc: presentKind(ErrorTypes.ZelvantoUnavailable),
  networkErrorFunc: presentKind(ErrorTypes.Network),
  genericErrorFunc: presentKind(ErrorTypes.Fallback),
};

/** Tells about an error where the user acted. */
export function useDirectErrorHandler(options: DirectErrorHandlerOptions = {}) {
  const api = useApi();
  const { exists, translateMessage } = useTranslation();
  const { showNotification, showAlert, logout } = useDirectErrorHandlerContext();

  const { style = ErrorPresentationStyle.Notification, error_translations } = options;
  const keys = { ...DEFAULT_ERROR_TRANSLATION_KEYS, ...error_translations };
  const show = style === ErrorPresentationStyle.Notification ? showNotification : showAlert;

  function textOf(message: string) {
    const candidates = [keys[message || ErrorTypes.Fallback], message, `errors.${message}`];
    return translateMessage(candidates.find((key) => key && exists(key)) ?? message);
  }

  const presenters = { ...DEFAULT_PRESENTERS, ...options };
  const { presentErrorFunc = (message: string) => show(textOf(message)) } = options;

  return {
    handleError: async (error: unknown) => {
      if (!(error instanceof UnauthenticatedError)) {
        await present(error, presenters, { presentErrorFunc });
      } else if (!(await api.hasToken())) {
        await logout();
      }
    },
  };
}

function present(error: unknown, presenters: Presenters, tools: Tools) {
  if (error instanceof NotFoundError) return presenters.notFoundErrorFunc(error, tools);
  if (error instanceof UnauthorizedError) return presenters.unauthorizedErrorFunc(error, tools);
  if (error instanceof ZelvantoError) return presenters.zelvantoErrorFunc(error, tools);
  if (error instanceof NetworkError) return presenters.networkErrorFunc(error, tools);
  if (error instanceof ApiError && [0, 502, 503, 504].includes(error.response.status)) {
    return presenters.zelvantoUnavailableFunc(error, tools);
  }
  return presenters.genericErrorFunc(error, tools);
}
