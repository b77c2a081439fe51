import { z } from 'zod';
import {
  MAX_INPUT_LENGTH,
  MAX_MEMBER_NAME_LENGTH,
  MAX_PASSWORD_LENGTH,
  MIN_INPUT_LENGTH,
  MIN_PASSWORD_LEGACY_LENGTH,
  MIN_PASSWORD_LENGTH,
} from '@/api/limits';
import type { PlainKey } from '@/localisation/keys';

// A field shows the first rule that it breaks, so the order of the rules matters.

type Rule = 'min_length' | 'max_length' | 'required' | 'invalid' | 'trim' | 'matches';

/** A field that has texts for its errors. */
type Field = PlainKey extends infer Key
  ? Key extends `errors.fields.${infer Name}.${Rule}`
    ? Name
    : never
  : never;

/** The text key of a validation error. */
export const messageKey = (field: Field, rule: Rule) => `errors.fields.${field}.${rule}`;

// Lengths count UTF-16 units, like an input's `maxLength`. Zod's own rules count code points.
const minLength = (field: Field, length: number) =>
  z.refine<string>((text) => text.length >= length, messageKey(field, 'min_length'));

export const maxLength = (field: Field, length: number) =>
  z.refine<string>((text) => text.length <= length, messageKey(field, 'max_length'));

/** A required text. Fields trim theirs on blur, which on phones can come after the submit. */
export const baseValidation = (field: Field) =>
  z
    .string({ error: messageKey(field, 'required') })
    .trim()
    .check(minLength(field, MIN_INPUT_LENGTH))
    .check(maxLength(field, MAX_INPUT_LENGTH));

export const optionalText = (field: Field) =>
  z.string().check(maxLength(field, MAX_INPUT_LENGTH)).optional();

export const emailValidation = (field: Field) =>
  baseValidation(field).regex(z.regexes.email, messageKey(field, 'invalid'));

/** `legacy` allows the shorter minimum length of existing passwords. */
export const passwordValidation = (field: Field, { legacy = false } = {}) =>
  z
    .string({ error: messageKey(field, 'required') })
    .refine((password) => password === password.trim(), messageKey(field, 'trim'))
    .regex(/^\S*$/, messageKey(field, 'matches'))
    .check(minLength(field, legacy ? MIN_PASSWORD_LEGACY_LENGTH : MIN_PASSWORD_LENGTH))
    .check(maxLength(field, MAX_PASSWORD_LENGTH));

export const currencyValidation = () =>
  baseValidation('currency').check(minLength('currency', 3), maxLength('currency', 3));

export const memberNameValidation = () =>
  baseValidation('nickname').check(maxLength('nickname', MAX_MEMBER_NAME_LENGTH));

export const fractionalValidation = () => z.number({ error: messageKey('fractional', 'required') });

/** At least one minor unit. */
export const positiveFractionalValidation = () =>
  fractionalValidation().min(1, messageKey('fractional', 'required'));
