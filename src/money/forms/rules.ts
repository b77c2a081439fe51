import { z } from 'zod';
import {
  MAX_INPUT_LENGTH,
  MAX_MEMBER_NAME_LENGTH,
  MAX_PASSWORD_LENGTH,
  MIN_INPUT_LENGTH,
  MIN_PASSWORD_LEGACY_LENGTH,
  MIN_PASSWORD_LENGTH,
} from '@/api/limits';

// A field shows the first rule that it breaks, so the order of the rules matters.

type Rule = 'min_length' | 'max_length' | 'required' | 'invalid' | 'trim' | 'matches';

/** The text key of a validation error. */
export const messageKey = (field: string, rule: Rule) => `errors.fields.${field}.${rule}`;

/** A required text. */
export const baseValidation = (field: string) =>
  z
    .string({ error: messageKey(field, 'required') })
    .min(MIN_INPUT_LENGTH, messageKey(field, 'min_length'))
    .max(MAX_INPUT_LENGTH, messageKey(field, 'max_length'));

export const optionalText = (field: string) =>
  z.string().max(MAX_INPUT_LENGTH, messageKey(field, 'max_length')).optional();

export const emailValidation = (field: string) =>
  baseValidation(field).regex(z.regexes.email, messageKey(field, 'invalid'));

/** `legacy` allows the shorter minimum length of existing passwords. */
export const passwordValidation = (field: string, { legacy = false } = {}) =>
  z
    .string({ error: messageKey(field, 'required') })
    .refine((password) => password === password.trim(), messageKey(field, 'trim'))
    .regex(/^\S*$/, messageKey(field, 'matches'))
    .min(legacy ? MIN_PASSWORD_LEGACY_LENGTH : MIN_PASSWORD_LENGTH, messageKey(field, 'min_length'))
    .max(MAX_PASSWORD_LENGTH, messageKey(field, 'max_length'));

export const currencyValidation = () =>
  baseValidation('currency').length(3, {
    error: ({ code }) => messageKey('currency', code === 'too_small' ? 'min_length' : 'max_length'),
  });

export const memberNameValidation = () =>
  baseValidation('nickname').max(MAX_MEMBER_NAME_LENGTH, messageKey('nickname', 'max_length'));

export const fractionalValidation = () => z.number({ error: messageKey('fractional', 'required') });
