/*
 * Lets code at any depth end a request by throwing an error that carries what the response needs.
 */
import type { ContentfulStatusCode } from 'hono/utils/http-status';
import type { FieldErrors } from '@/api/errors';

/** An error response: a status with the body `{message, errors}`. */
export class Refusal extends Error {
  constructor(
    readonly status: ContentfulStatusCode,
    message: string,
    readonly errors: FieldErrors = {},
  ) {
    super(message);
  }
}

/**
 * `refuse('amount', 'Too low')` gives the errors `{ amount: ['Too low'] }`. Returning `never` lets
 * TypeScript narrow types after the check.
 */
export function refuse(field: string, message: string): never {
  throw new Refusal(422, message, { [field]: [message] });
}

export function forbid(message: string): never {
  throw new Refusal(403, message);
}
