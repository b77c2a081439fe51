import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';
import { z } from 'zod';
import type { FundingOptionStatus } from '@/api/entities/enumerations';
import type { Amount } from '@/api/records/amount';
import type {
  FundingOption,
  FundingOptions,
  MethodFundingOptions,
} from '@/api/records/fundingOptions';
import type { User } from '@/api/records/users';
import { visitorOf } from '../accounts/sessions';
import { readBody } from '../http/body';
import type { Database } from '../store/database';
import { euros } from '../store/records';
import type { OfferedFunding } from '../store/rows';
import { exchange } from '../transactions/exchangeRates';
import { activeAccountOf } from './financialAccounts';

const PAYPAL_SOURCES = [
  { fee: 0, source: { instrument_type: 'HOLDING', description: 'PayPal balance' } },
  {
    fee: 35,
    source: {
      instrument_type: 'PAYMENT_CARD',
      network: 'VISA',
      description: 'Visa',
      last_4: '4242',
    },
  },
] as const;

const entry = (
  status: FundingOptionStatus,
  fields: Partial<MethodFundingOptions> = {},
): MethodFundingOptions => ({
  status,
  status_message: null,
  beneficiary_account: null,
  available_options: [],
  ...fields,
});

/** Everybody's accounts are in euros. Banks convert before they pay, PayPal at the source. */
export function offerFunding(
  database: Database,
  payer: User | undefined,
  beneficiary_id: string,
  amount: Amount,
): FundingOptions {
  const inEuros = exchange(amount, 'EUR').amount;

  function offer(
    payment_type: OfferedFunding['payment_type'],
    fee: number,
    fields: Pick<FundingOption, 'currency_conversion' | 'source'>,
  ) {
    const id = randomUUID();
    database.fundingOptions.put({ id, payment_type, beneficiary_id, amount });
    const total_fee = euros(fee);
    const total_amount_paid = euros(inEuros.fractional + fee);
    return {
      funding_option: { id, ...fields, fee: { amount: total_fee }, total_fee, total_amount_paid },
    };
  }

  function bank(scheme: 'ideal' | 'bancontact') {
    const account = activeAccountOf(database, beneficiary_id, 'bank');
    if (!account?.account_number) return entry('beneficiary_no_account');
    const currency_conversion = { funds_in: amount, funds_out: inEuros };
    return entry('ok', {
      beneficiary_account: {
        bank: { id: account.bank?.bank.id ?? '' },
        account_holder: account.account_holder ?? '',
        account_number: account.account_number,
      },
      available_options: [
        offer(scheme, 0, { currency_conversion, source: { currency_conversion } }),
      ],
    });
  }

  function paypal() {
    if (!payer || !activeAccountOf(database, payer.id, 'paypal')) return entry('payer_no_account');
    if (!activeAccountOf(database, beneficiary_id, 'paypal'))
      return entry('beneficiary_no_account');
    return entry('ok', {
      available_options: PAYPAL_SOURCES.map(({ fee, source }) =>
        offer('paypal', fee, {
          currency_conversion: { funds_in: amount, funds_out: amount },
          source: { ...source, currency_conversion: { funds_in: inEuros, funds_out: amount } },
        }),
      ),
    });
  }

  return { ideal: bank('ideal'), bancontact: bank('bancontact'), paypal: paypal() };
}

const body = z.object({
  funding_options: z.object({
    beneficiary_id: z.string('This person has no account to receive money.'),
    amount: z.object({
      fractional: z.int().positive('Please enter an amount.'),
      currency: z.string().length(3),
    }),
  }),
});

/** Open to visitors, who can pay a payment request by bank. */
export const fundingOptionRoutes = (database: Database) =>
  new Hono().post('/funding_options', async (c) => {
    const { beneficiary_id, amount } = (await readBody(c, body)).funding_options;
    const funding_options = offerFunding(database, visitorOf(database, c), beneficiary_id, amount);
    return c.json({ funding_options }, 201);
  });
