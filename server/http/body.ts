import { groupBy } from 'es-toolkit/array';
import { mapValues } from 'es-toolkit/object';
import type { Context } from 'hono';
import { createMiddleware } from 'hono/factory';
import { z } from 'zod';
import { Refusal } from './refusal';

const refuseUnreadable = () => {
  throw new Refusal(400, 'The request has no readable body.');
};

/**
 * Waits for the whole body before a route runs. A route looks its records up first, and would
 * otherwise overwrite what other requests did to them during a slow upload.
 */
export const receiveBody = createMiddleware(async (c, next) => {
  await c.req.arrayBuffer().catch(refuseUnreadable);
  await next();
});

/** Parses a form body, or throws a 400. */
export const readForm = async <Value = string>(c: Context) =>
  (await c.req.parseBody().catch(refuseUnreadable)) as Record<string, Value>;

/**
 * Parses and validates the JSON body. Throws a 422 with field errors if the schema doesn't match.
 */
export async function readBody<T>(c: Context, schema: z.ZodType<T>): Promise<T> {
  const body = await c.req.json().catch(refuseUnreadable);
  const { data, error } = schema.safeParse(body);
  if (!error) return data;

  // Fields are nested under the record's name, so the field name is the second path segment.
  const issues = groupBy(error.issues, ({ path }) => String(path[1] ?? path[0] ?? 'base'));
  const errors = mapValues(issues, (ofField) => ofField.map(({ message }) => message));
  throw new Refusal(422, error.issues[0]?.message ?? 'The request is not valid.', errors);
}

export const text = (name: string) =>
  z
    .string(`Please fill in the ${name}.`)
    .trim()
    .min(1, `Please fill in the ${name}.`)
    .max(255, `The ${name} should not have more than 255 characters.`);

export const email = z
  .string('Please fill in your email address.')
  .trim()
  .max(255, 'Email address should not have more than 255 characters.')
  .pipe(z.email('Email address is not valid.'));

export const password = z
  .string('Please fill in your password.')
  .min(8, 'Password should at least have 8 characters.')
  .max(255, 'Password should not have more than 255 characters.')
  .regex(/^\S*$/, 'Password cannot contain whitespaces.');
