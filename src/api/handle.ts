import {
  type AnswerHead,
  ApiError,
  isZelvantoError,
  ZelvantoError,
  type ZelvantoErrorBody,
} from './errors';

/** Returns the body of a successful response and throws for an error body or status. */
export function handle<Body, Result = Body>(
  answer: AnswerHead,
  body: Body | ZelvantoErrorBody,
  onSuccess?: (body: Body) => Result | null | undefined,
  onServerError?: () => void,
): Body | Result {
  if (isZelvantoError(body)) {
    onServerError?.();
    throw new ZelvantoError(answer.status, body.message, body.errors);
  }
  if (answer.status < 200 || answer.status > 299) throw new ApiError(answer);
  return onSuccess?.(body) ?? body;
}
