import { dictionaryOf, orNull, record, type Shape, text, UNREADABLE, Unreadable } from './shape';

export type AnswerHead = Pick<Response, 'status' | 'url'>;

/** A non-2xx status without a more specific error class, or a response body that can't be used. */
export class ApiError extends Error {
  override name = 'ApiError';

  constructor(readonly response: AnswerHead) {
    super(`The server answered with status ${response.status}.`);
  }
}

/** 304: the cached data is still current. */
export class NotModifiedError extends ApiError {
  override name = 'NotModifiedError';

  constructor(
    response: AnswerHead,
    /** Clearing this key in the ETag cache makes the server send the data again. */
    readonly cacheKey = response.url,
  ) {
    super(response);
  }
}

/** 401: the request had no valid token. */
export class UnauthenticatedError extends ApiError {
  override name = 'UnauthenticatedError';
}

/** 403: the user may not see or change this. */
export class UnauthorizedError extends ApiError {
  override name = 'UnauthorizedError';
}

export class NotFoundError extends ApiError {
  override name = 'NotFoundError';
}

export type FieldErrors = Record<string, string[]>;

/** An error response with a message that is meant for the user. */
export class ZelvantoError extends Error {
  override name = 'ZelvantoError';

  /** By field name; "base" holds the errors that belong to no field. */
  readonly errors: FieldErrors;

  constructor(
    readonly status: number,
    message: string,
    errors?: FieldErrors | null,
  ) {
    super(message);
    this.errors = errors ?? {};
  }
}

/** The request did not reach the server, timed out or was aborted. */
export class NetworkError extends Error {
  override name = 'NetworkError';

  constructor(
    override readonly cause: unknown,
    readonly url: string,
    readonly init: { method?: string },
    /** Why the request was aborted: "timeout", or the reason of the caller's AbortSignal. */
    readonly reason?: unknown,
  ) {
    super('The server could not be reached.');
  }
}

/**
 * The sign-in in which the request began has ended. It is not sent, or its response not used. Never
 * shown: it says nothing to whoever uses the app now.
 */
export class SignedOutError extends NetworkError {
  constructor(url = '') {
    super(undefined, url, {}, 'signed out');
  }
}

export class OAuthError extends Error {
  override name = 'OAuthError';

  constructor(
    readonly status: number,
    readonly error: string,
    readonly error_description?: string,
    readonly state?: { error?: unknown },
  ) {
    super(error_description ?? error);
  }
}

const hasText = (value: unknown, field: string) =>
  typeof (value as Record<string, unknown> | null | undefined)?.[field] === 'string';

/** A field's errors, without those that have no text. */
const reasons: Shape<string[]> = (value) => {
  const texts = [value].flat().filter((reason) => typeof reason === 'string' && reason.trim());
  return texts.length > 0 ? (texts as string[]) : UNREADABLE;
};

const errorFields = record({ message: orNull(text), errors: dictionaryOf(reasons) });

export type ZelvantoErrorBody = { message: string; errors: FieldErrors };
/** The first field error stands in for a missing or empty message. */
export const errorBodyShape: Shape<ZelvantoErrorBody> = (value) => {
  const body = errorFields(value);
  if (body instanceof Unreadable) return body;
  const reason = Object.values(body.errors)[0]?.[0];
  if (body.message === null && !reason) return UNREADABLE.inside('message');
  return { ...body, message: body.message?.trim() || reason || '' };
};

export const isZelvantoError = (body: unknown): body is ZelvantoErrorBody =>
  hasText(body, 'message');

type OAuthErrorBody = { error: string; error_description?: string; state?: { error?: unknown } };

export const isOAuthError = (body: unknown): body is OAuthErrorBody => hasText(body, 'error');

export const isNetworkError = (error: unknown): error is NetworkError =>
  error instanceof NetworkError;

/** An ended session, a timeout and a rate limit say nothing about the request itself. */
const WORTH_RETRYING = [401, 408, 429];

/** Whether the server answered that the request itself is wrong, so that a retry would fail too. */
export function isRefusal(error: unknown) {
  if (!(error instanceof ApiError || error instanceof ZelvantoError)) return false;
  const { status } = error instanceof ApiError ? error.response : error;
  return status >= 400 && status < 500 && !WORTH_RETRYING.includes(status);
}
