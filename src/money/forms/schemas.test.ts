import { zodResolver } from '@hookform/resolvers/zod';
import { type FieldError, get } from 'react-hook-form';
import type { z } from 'zod';
import * as schemas from './schemas';

/** The validation error that a form would show for a field. */
async function messageUnder(field: string, schema: z.ZodType, values: object) {
  const resolve = zodResolver(schema as z.ZodType<object, object>);
  const { errors } = await resolve(values, undefined, {
    fields: {},
    shouldUseNativeValidation: false,
  });
  return (get(errors, field) as FieldError | undefined)?.message?.replace('errors.fields.', '');
}

const long = (length: number) => 'x'.repeat(length);
const { registerSchema, loginSchema, editListSchema, addListMemberSchema, memberPaymentSchema } =
  schemas;

test.each<[string, z.ZodType, unknown, string | undefined]>([
  ['firstName', registerSchema, '', 'first_name.min_length'],
  ['firstName', registerSchema, '  ', 'first_name.min_length'],
  ['firstName', registerSchema, undefined, 'first_name.required'],
  ['firstName', registerSchema, null, 'first_name.required'],
  ['lastName', registerSchema, long(256), 'last_name.max_length'],
  ['email', registerSchema, 'noor@example.com', undefined],
  ['email', registerSchema, 'abc', 'email.invalid'],
  ['email', registerSchema, '', 'email.min_length'],
  ['password', registerSchema, ' in side', 'password.trim'],
  ['password', registerSchema, 'in side', 'password.matches'],
  ['password', registerSchema, '1234567', 'password.min_length'],
  ['password', registerSchema, '12345678', undefined],
  ['password', loginSchema, '1', undefined],
  ['password', loginSchema, '', 'password.min_length'],
  ['name', editListSchema, long(31), 'list_name.max_length'],
  ['name', editListSchema, `${long(30)} `, undefined],
  ['currency', editListSchema, 'EU', 'currency.min_length'],
  ['currency', editListSchema, 'EURO', 'currency.max_length'],
  ['currency', editListSchema, 'EUR', undefined],
  ['nickname', addListMemberSchema, long(17), 'nickname.max_length'],
  ['nickname', addListMemberSchema, '🎉'.repeat(9), 'nickname.max_length'],
  ['password', registerSchema, '🎉'.repeat(4), undefined],
  ['email', addListMemberSchema, '', undefined],
  ['email', addListMemberSchema, null, undefined],
  ['email', addListMemberSchema, 'abc', 'email.invalid'],
  ['description', memberPaymentSchema, '', undefined],
  ['description', memberPaymentSchema, long(256), 'description.max_length'],
  ['fractional', memberPaymentSchema, undefined, 'fractional.required'],
  ['fractional', memberPaymentSchema, 0, undefined],
])('%s shows the first rule that it breaks (%#)', async (field, schema, value, message) => {
  expect(await messageUnder(field, schema, { [field]: value })).toBe(message);
});

test('a group needs at least one member with a multiplier above 0', async () => {
  const member = (multiplier: number) => ({ memberId: 'ben', multiplier });
  const message = (...multipliers: number[]) =>
    messageUnder('group_members', schemas.editGroupSchema, {
      group_members: multipliers.map(member),
    });
  expect(await message()).toBe('group_members.min_length');
  expect(await message(0, 0)).toBe('group_members.min_length');
  expect(await message(0, 1)).toBeUndefined();
});

describe('a single payment request', () => {
  const makeRequest = (fractional: number | null, isVariableAmount: boolean) => ({
    amount: { currency: 'EUR', fractional },
    isVariableAmount,
  });

  test.each([
    ['requires a total', makeRequest(null, false), 'fractional.required'],
    ['needs no total when the amount is variable', makeRequest(null, true), undefined],
    ['rejects a negative total', makeRequest(-500, true), 'fractional.required'],
    ['accepts a total', makeRequest(500, false), undefined],
  ])('%s', async (_, request, message) => {
    const { singlePaymentRequestSchema } = schemas;
    expect(await messageUnder('amount.fractional', singlePaymentRequestSchema, request)).toBe(
      message,
    );
    expect(await messageUnder('description', singlePaymentRequestSchema, request)).toBe(
      'description.required',
    );
  });

  test.each([0, -100])('can not be paid with %s', async (fractional) => {
    const payment = { amount: { fractional, currency: 'EUR' } };
    expect(
      await messageUnder('amount.fractional', schemas.createSinglePayableSchema, payment),
    ).toBe('fractional.required');
  });

  test.each([[0], [-100], [null]])('rejects a share of %s', async (fractional) => {
    const request = {
      ...makeRequest(500, false),
      shares: {
        ann: {
          id: 'ann',
          amount: { fractional, currency: 'EUR' },
          meta: { type: 'exact', multiplier: 0 },
        },
      },
    };
    expect(
      await messageUnder('shares.ann.amount.fractional', schemas.genericShareSListSchema, request),
    ).toBe('fractional.required');
  });
});
