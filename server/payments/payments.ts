import { type Context, Hono } from 'hono';
import { createMiddleware } from 'hono/factory';
import { z } from 'zod';
import type { PaymentItem } from '@/api/records/payables';
import { visitorOf } from '../accounts/sessions';
import { readBody } from '../http/body';
import type { SignedIn } from '../http/context';
import { forbid, refuse } from '../http/refusal';
import { requestedPayable } from '../payables/paymentRequests';
import type { Database } from '../store/database';
import type { PaymentRow } from '../store/rows';
import { completeDueVerifications } from './financialAccounts';
import { PAYABLE_KINDS } from './payableKinds';
import {
  completeDuePayments,
  createPayment,
  payableOf,
  requireNoObstacle,
  startPayment,
} from './paymentStates';

/** Long enough to see a payment being processed. */
const PAYPAL_DELAY_MS = 1000;

/** Catches up with the provider before each request. Unlike a timer, this survives a restart. */
export const providerClock = (database: Database) =>
  createMiddleware(async (_c, next) => {
    completeDuePayments(database);
    completeDueVerifications(database);
    await next();
  });

function view(row: PaymentRow): PaymentItem {
  const { payable, amount, beneficiary_id, payer_message, finish_url, due_at, ...payment } = row;
  return { payment };
}

const named = z.record(z.string(), z.object({ id: z.string() }));
const fields = z.object({
  funding_option_id: z.string(),
  payer_message: z.string().max(255).optional(),
});
const newPayment = z.object({ payment: fields.extend({ payable: named }) });
const capture = z.object({ capture: z.object({ options: z.object({ finish_url: z.string() }) }) });

/** Reads `{commitment: {id}}` and the like. */
function payableIn(record: z.infer<typeof named>): PaymentRow['payable'] {
  const [kind, { id }] =
    Object.entries(record).find(([name]) => Object.hasOwn(PAYABLE_KINDS, name)) ??
    refuse('payable', 'This can not be paid.');
  return { kind, id };
}

export const paymentRoutes = (database: Database) =>
  new Hono<SignedIn>().post('/payments', async (c) => {
    const { payment } = await readBody(c, newPayment);
    const payable = payableIn(payment.payable);
    payableOf(database, payable).requirePayer(c.var.user);
    return c.json(view(createPayment(database, c.var.user, payable, payment)), 201);
  });

/** Anyone with its link can pay a payment request, so these routes work without signing in. */
export function openPaymentRoutes(database: Database) {
  /** A visitor's payment belongs to whoever knows its id. */
  function requirePayment(c: Context, othersOf: (payment: PaymentRow) => unknown[] = () => []) {
    const payment = database.payments.get(c.req.param('id') ?? '');
    const payerId = payment.payer?.user?.id;
    const user = visitorOf(database, c);
    const isAllowed = !payerId || (user && [payerId, ...othersOf(payment)].includes(user.id));
    return isAllowed ? payment : forbid('This is not your payment.');
  }

  return new Hono()
    .post('/payment_requests/:id/payments', async (c) => {
      const { payment } = await readBody(c, z.object({ payment: fields }));
      const payable = payableIn(requestedPayable(database, c.req.param('id')));
      return c.json(view(createPayment(database, visitorOf(database, c), payable, payment)), 201);
    })
    .post('/payments/:id/capture', async (c) => {
      const { id } = requirePayment(c);
      const { options } = (await readBody(c, capture)).capture;
      const payment = database.payments.get(id);
      requireNoObstacle(database, payment);
      if (payment.payment_type === 'paypal') {
        startPayment(database, id, PAYPAL_DELAY_MS);
      } else {
        database.payments.change(id, {
          finish_url: decodeURI(options.finish_url),
          payment_url: new URL(`/payment-page/payments/${id}`, c.req.url).href,
        });
      }
      return c.json(view(database.payments.get(id)));
    })
    .get('/payments/:id', (c) => {
      const payment = requirePayment(c, ({ beneficiary_id, payable }) => [
        beneficiary_id,
        payableOf(database, payable).payerId,
      ]);
      return c.json(view(payment));
    });
}
