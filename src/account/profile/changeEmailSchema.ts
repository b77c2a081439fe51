/*
 * Validates a new email address against a whole-string pattern, together with the password.
 */
import { z } from 'zod';
import { baseValidation, messageKey, passwordValidation } from '@/money/forms/rules';

const WORD = /[^\s"(),.:;<>@[\]\\]+/.source;
const LOCAL_PART = `${WORD}(\\.${WORD})*|".+"`;
const DOMAIN = /\[\d{1,3}(\.\d{1,3}){3}\]|([A-Za-z\d-]+\.)+[A-Za-z]{2,}/.source;

/**
 * The group around each part keeps its `|` alternatives from splitting the whole pattern.
 */
const EMAIL_REGEX = new RegExp(`^(${LOCAL_PART})@(${DOMAIN})$`);

export const changeEmailSchema = z.object({
  email: baseValidation('email').regex(EMAIL_REGEX, messageKey('email', 'invalid')),
  password: passwordValidation('password'),
});
