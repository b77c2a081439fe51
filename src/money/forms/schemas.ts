import { z } from 'zod';
import { SplitTemplateShareType } from '@/api/entities/enumerations';
import { MAX_GROUP_NAME_LENGTH, MAX_INPUT_LENGTH, MAX_LIST_NAME_LENGTH } from '@/api/limits';
import {
  baseValidation,
  currencyValidation,
  emailValidation,
  fractionalValidation,
  maxLength,
  memberNameValidation,
  messageKey,
  optionalText,
  passwordValidation,
  positiveFractionalValidation,
} from './rules';

// Account

const registerStartSchema = z.object({
  firstName: baseValidation('first_name'),
  lastName: baseValidation('last_name'),
});

const registerEmailSchema = z.object({ email: emailValidation('email') });

const registerPasswordSchema = z.object({
  password: passwordValidation('password'),
  productUpdates: z.boolean(),
});

export const registerSchema = z.object({
  ...registerStartSchema.shape,
  ...registerEmailSchema.shape,
  ...registerPasswordSchema.shape,
});

export const loginSchema = z.object({
  email: emailValidation('email'),
  password: passwordValidation('password', { legacy: true }),
});

export const forgotPasswordSchema = z.object({ email: emailValidation('email') });

export const changePasswordSchema = z.object({
  oldPassword: passwordValidation('password', { legacy: true }),
  password: passwordValidation('password'),
});

export const currentPasswordSchema = z.object({
  password: passwordValidation('password', { legacy: true }),
});

export const newPasswordSchema = z.object({ password: passwordValidation('password') });

// Lists, members and groups

export const editListSchema = z.object({
  name: baseValidation('list_name').check(maxLength('list_name', MAX_LIST_NAME_LENGTH)),
  currency: currencyValidation(),
});

export const editListMemberSchema = z.object({ nickname: memberNameValidation() });

export const addListMemberSchema = z.object({
  nickname: memberNameValidation(),
  email: z
    .string()
    .check(maxLength('email', MAX_INPUT_LENGTH))
    .refine((email) => email === '' || z.regexes.email.test(email), messageKey('email', 'invalid'))
    .nullish(),
});

const groupMember = z.object({ memberId: z.string(), multiplier: z.number() });

export const editGroupSchema = z.object({
  group_type: z.enum(SplitTemplateShareType),
  group_name: baseValidation('group_name').check(maxLength('group_name', MAX_GROUP_NAME_LENGTH)),
  group_members: z
    .array(groupMember)
    .transform((members) => members.filter((member) => member.multiplier > 0))
    .refine((members) => members.length > 0, messageKey('group_members', 'min_length')),
});

// Payments

export const memberPaymentSchema = z.object({
  description: optionalText('description'),
  currency: currencyValidation(),
  fractional: fractionalValidation(),
});

export const singlePayableSchema = z.object({ message: optionalText('message') });

export const createSinglePayableSchema = z.object({
  amount: z.object({ currency: z.string(), fractional: positiveFractionalValidation() }),
  message: optionalText('message'),
});

export const declineSinglePayableSchema = z.object({ message: optionalText('message') });

const share = z.object({
  id: z.string(),
  amount: z.object({
    fractional: positiveFractionalValidation(),
    currency: z.string(),
  }),
  meta: z.object({ type: z.string(), multiplier: z.number() }),
});

export const genericShareSListSchema = z
  .object({
    amount: z.object({
      currency: z.string(),
      fractional: positiveFractionalValidation().nullish(),
    }),
    isVariableAmount: z.boolean().optional(),
    shares: z.record(z.string(), share).nullish(),
  })
  .refine(({ amount, isVariableAmount }) => isVariableAmount || amount?.fractional != null, {
    error: messageKey('fractional', 'required'),
    path: ['amount', 'fractional'],
    // Runs even when other fields are invalid, so that all errors show at once.
    when: () => true,
  });

export const singlePaymentRequestSchema = genericShareSListSchema.safeExtend({
  description: baseValidation('description'),
  isVariableAmount: z.boolean(),
});
