/*
 * Turns a caught error into a toast, an alert or a sign-out. `handleError` passes every error to
 * `reportUnexpected`, ends there for a `SignedOutError`, deals with an `UnauthenticatedError`
 * itself and gives the rest to `present`, which picks one presenter by class. The presenter calls
 * `presentErrorFunc`, which by default translates the message and shows it, so callers can replace
 * one presenter, the texts or the display step.
 */
import { useApi } from '@/api/ApiProvider';
import {
  ApiError,
  NetworkError,
  NotFoundError,
  SignedOutError,
  UnauthenticatedError,
  UnauthorizedError,
  ZelvantoError,
} from '@/api/errors';
import { reportUnexpected } from '@/api/reportUnexpected';
import type { PlainKey } from '@/localisation/keys';
import { useTranslation } from '@/localisation/useTranslation';
import { useDirectErrorHandlerContext } from './DirectErrorHandlerContext';
import { ErrorPresentationStyle, ErrorTypes } from './errorTypes';

type Tools = {
  /** Shows an `ErrorTypes` value, a text key or an already translated text. */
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
  /** Overrides the text key for an error type or a server message. */
  error_translations?: Record<string, PlainKey>;
};

const DEFAULT_ERROR_TRANSLATION_KEYS: Record<string, PlainKey> = {
  [ErrorTypes.NotFound]: 'errors.not_found',
  [ErrorTypes.Unauthorized]: 'errors.unauthorized',
  [ErrorTypes.Network]: 'errors.network',
  [ErrorTypes.Fallback]: 'errors.fallback',
  [ErrorTypes.ZelvantoUnavailable]: 'errors.zelvanto_unavailable',
};

/**
 * Builds a presenter that ignores the error's details and passes on only its kind, which
 * `translate` later looks up in `keys`.
 */
const presentKind =
  (kind: ErrorTypes): Presenter<unknown> =>
  (_error, { presentErrorFunc }) =>
    presentErrorFunc(kind);

const defaultNotFoundErrorFunc = presentKind(ErrorTypes.NotFound);
const defaultUnauthorizedErrorFunc = presentKind(ErrorTypes.Unauthorized);
const defaultZelvantoUnavailableFunc = presentKind(ErrorTypes.ZelvantoUnavailable);
const defaultNetworkErrorFunc = presentKind(ErrorTypes.Network);
const defaultGenericErrorFunc = presentKind(ErrorTypes.Fallback);
const defaultZelvantoErrorFunc: Presenter<ZelvantoError> = (error, { presentErrorFunc }) =>
  presentErrorFunc(error.message);

/** Shows the error of a user action as a toast or an alert. */
export function useDirectErrorHandler(options: DirectErrorHandlerOptions = {}) {
  const api = useApi();
  const { exists, translateMessage } = useTranslation();
  const { showNotification, showAlert, logout } = useDirectErrorHandlerContext();

  const {
    style = ErrorPresentationStyle.Notification,
    error_translations,
    presentErrorFunc: customPresentErrorFunc,
    ...presenters
  } = options;
  // The caller's entries come last so that they win over the defaults. They may also be keyed by a
  // server message, because `translate` looks up the message itself.
  const keys = { ...DEFAULT_ERROR_TRANSLATION_KEYS, ...error_translations };
  const show = {
    [ErrorPresentationStyle.Notification]: showNotification,
    [ErrorPresentationStyle.Alert]: showAlert,
    // Only the display is skipped: the error still goes to `reportUnexpected`, and a 401 can still
    // sign out.
    [ErrorPresentationStyle.Ignore]: () => undefined,
  }[style];

  function translate(message: string) {
    // The override or default comes first, then the message as a key, then the message with the
    // `errors.` prefix. An empty message uses the `fallback_error` entry, which gives
    // `errors.fallback`. If no candidate exists, the message itself is passed on, so `Too late:
    // 1.5 days.` appears as written.
    const candidates = [keys[message || ErrorTypes.Fallback], message, `errors.${message}`];
    return translateMessage(candidates.find((key) => key && exists(key)) ?? message);
  }

  // A custom function replaces translation as well as display. It receives the raw value, such as
  // `not_found`, and `style` and `error_translations` then have no effect.
  const presentErrorFunc =
    customPresentErrorFunc ?? ((message: string) => show(translate(message)));

  return {
    handleError: async (error: unknown) => {
      reportUnexpected(error);
      if (error instanceof SignedOutError) return;
      // A 401 shows no message. It signs out only if no token is stored.
      if (!(error instanceof UnauthenticatedError)) {
        await present(error, presenters, { presentErrorFunc });
      } else if (!(await api.hasToken())) {
        await logout();
      }
    },
  };
}

function present(
  error: unknown,
  {
    notFoundErrorFunc = defaultNotFoundErrorFunc,
    unauthorizedErrorFunc = defaultUnauthorizedErrorFunc,
    zelvantoErrorFunc = defaultZelvantoErrorFunc,
    zelvantoUnavailableFunc = defaultZelvantoUnavailableFunc,
    networkErrorFunc = defaultNetworkErrorFunc,
    genericErrorFunc = defaultGenericErrorFunc,
  }: Partial<Presenters>,
  tools: Tools,
) {
  // The first match wins, so an error reaches exactly one presenter.
  if (error instanceof NotFoundError) return notFoundErrorFunc(error, tools);
  if (error instanceof UnauthorizedError) return unauthorizedErrorFunc(error, tools);
  if (error instanceof ZelvantoError) return zelvantoErrorFunc(error, tools);
  if (error instanceof NetworkError) return networkErrorFunc(error, tools);
  // Status 0 stands for no response. A 503 is presented as unavailable, while a 500 falls through
  // to the generic presenter, as does a `TypeError`.
  if (error instanceof ApiError && [0, 502, 503, 504].includes(error.response.status)) {
    return zelvantoUnavailableFunc(error, tools);
  }
  return genericErrorFunc(error, tools);
}
