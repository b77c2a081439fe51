/*
 * Turns a request's JSON body into typed data by means of a zod schema, and supplies schemas for
 * text, email and password fields. An unreadable body ends in a 400 refusal, a schema mismatch in
 * a 422 with the messages grouped by field.
 */
import type { Context } from 'hono';
import { z } from 'zod';
import { type FieldErrors, Refusal } from './refusal';

/** The JSON body, or a refusal that names the fields in which it differs from the schema. */
export async function readBody<T>(c: Context, schema: z.ZodType<T>): Promise<T> {
  const body = await c.req.json().catch(() => {
    throw new Refusal(400, 'The request has no readable JSON body.');
  });
  const { data, error } = schema.safeParse(body);
  if (!error) return data;

  const errors: FieldErrors = {};
  for (const { path, message } of error.issues) {
    // The path ['user', 'email'] gives 'email', ['name'] gives 'name', and an issue with the whole
    // body has an empty path and gives 'base'.
    const field = String(path[1] ?? path[0] ?? 'base');
    errors[field] = [...(errors[field] ?? []), message];
  }
  throw new Refusal(422, error.issues[0]?.message ?? 'The request is not valid.', errors);
}

export const text = (name: string, longest = 255) =>
  z
    .string(`Please fill in the ${name}.`)
    .trim()
    .min(1, `Please fill in the ${name}.`)
    .max(longest, `The ${name} should not have more than ${longest} characters.`);

export const email = z
  .string('Please fill in your email address.')
  .trim()
  .max(255, 'Email address should not have more than 255 characters.')
  .pipe(z.email('Email address is not valid.'));

/**
 * Not trimmed, unlike the other fields: a space at either end is refused, not removed.
 */
export const password = z
  .string('Please fill in your password.')
  .min(8, 'Password should at least have 8 characters.')
  .max(255, 'Password should not have more than 255 characters.')
  .regex(/^\S*$/, 'Password cannot contain whitespaces.');
