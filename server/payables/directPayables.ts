import { Hono } from 'hono';
import { z } from 'zod';
import type { DirectPayable, DirectPayableItemContainer } from '@/api/records/payables';
import { readBody } from '../http/body';
import type { SignedIn } from '../http/context';
import { forbid, refuse } from '../http/refusal';
import type { Database } from '../store/database';
import { makeDirectPayable } from '../store/records';
import { now } from '../store/time';
import { exchange } from '../transactions/exchangeRates';
import { takesPart } from './parties';

const newPayable = z.object({
  direct_payable: z.object({
    beneficiary_id: z.string(),
    description: z.string().max(255),
    amount: z.object({
      fractional: z.int('Please enter an amount.').positive('Please enter an amount above zero.'),
      currency: z.string().length(3),
    }),
  }),
});

export const directPayableView = (direct_payable: DirectPayable): DirectPayableItemContainer => ({
  direct_payable,
  permissions: { read: true },
});

export const directPayableRoutes = (database: Database) =>
  new Hono<SignedIn>()
    .post('/direct_payables', async (c) => {
      const { beneficiary_id, ...typed } = (await readBody(c, newPayable)).direct_payable;
      if (beneficiary_id === c.var.user.id) refuse('beneficiary_id', 'You can not pay yourself.');
      if (exchange(typed.amount, 'EUR').amount.fractional > 100_000_000) {
        refuse('amount', 'This amount is too high.');
      }
      const beneficiary =
        database.users.find(beneficiary_id) ??
        refuse('beneficiary_id', 'This person has no account.');
      const payable = makeDirectPayable(c.var.user, beneficiary, {
        ...typed,
        created_at: now(),
        updated_at: now(),
      });
      return c.json(directPayableView(database.directPayables.put(payable)), 201);
    })
    .get('/direct_payables/:id', (c) => {
      const payable = database.directPayables.get(c.req.param('id'));
      if (!takesPart(c.var.user, payable)) forbid('This is not your payment.');
      return c.json(directPayableView(payable));
    });
