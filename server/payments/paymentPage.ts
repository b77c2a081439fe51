import { randomInt } from 'node:crypto';
import { type Context, Hono } from 'hono';
import { html } from 'hono/html';
import type { Amount } from '@/api/records/amount';
import { readForm } from '../http/body';
import { htmlPage } from '../pages/htmlPage';
import { returnAddress } from '../pages/returnAddress';
import type { Database } from '../store/database';
import { exchange } from '../transactions/exchangeRates';
import { addBankAccount, VERIFICATION_FEE } from './financialAccounts';
import { cancelPayment, obstacleTo, startPayment } from './paymentStates';

/** Something that waits to be paid at the bank. */
type Order = {
  amount: Amount;
  finishUrl?: string;
  /** Why it can't be paid (any more). */
  obstacle?: string;
  pay: (delayMs: number) => void;
  cancel: () => void;
};

function paymentOrder(database: Database, id: string): Order {
  const payment = database.payments.get(id);
  return {
    amount: exchange(payment.amount, 'EUR').amount,
    finishUrl: payment.finish_url,
    obstacle: obstacleTo(database, payment),
    pay: (delayMs) => startPayment(database, id, delayMs),
    cancel: () => cancelPayment(database, id),
  };
}

function verificationOrder(database: Database, id: string): Order {
  const { user_id, scheme, finish_url, answered } = database.verifications.get(id);
  const close = () => database.verifications.change(id, { answered: true });
  return {
    amount: VERIFICATION_FEE,
    finishUrl: finish_url,
    obstacle: answered ? 'This verification has ended.' : undefined,
    pay: (delayMs) => {
      const fields = { state: 'pending', due_at: Date.now() + delayMs } as const;
      addBankAccount(database, database.users.get(user_id), scheme, fields);
      close();
    },
    cancel: close,
  };
}

const ORDERS = { payments: paymentOrder, verifications: verificationOrder };

const PAID = '100';
const PENDING = '50';

const euroText = ({ fractional }: Amount) => `€${(fractional / 100).toFixed(2)}`;

const choices = ({ amount }: Order) =>
  html`<h1>Pay ${euroText(amount)}</h1>
    <p>This page stands in for a bank. No money changes hands.</p>
    <form method="post">
      <button class="button" name="status" value="${PAID}">Pay</button>
      <button class="button plain" name="status" value="-2">Fail</button>
      <button class="button plain" name="status" value="-1">Cancel</button>
    </form>
    <form method="post">
      <label>
        Seconds until the money arrives <input name="seconds" type="number" min="0" value="10" />
      </label>
      <button class="button" name="status" value="${PENDING}">Pay slowly</button>
    </form>
    <script>
      // Browsers may restore even a no-store page from their back/forward cache.
      addEventListener('pageshow', ({ persisted }) => persisted && location.reload());
    </script>`;

/** A fake bank page for payments and verifications. It can be answered only once. */
export function paymentPage(database: Database, appScheme: string) {
  const route = '/:kind{payments|verifications}/:id';

  function open(c: Context) {
    const { kind, id = '' } = c.req.param() as { kind: keyof typeof ORDERS; id?: string };
    const order = ORDERS[kind](database, id);
    // The back button must not show the buttons again.
    c.header('Cache-Control', 'no-store');
    return { order, finish: returnAddress(order.finishUrl, c.req.url, appScheme) };
  }

  const ended = ({ obstacle }: Order, finish: URL) =>
    html`<h1>${obstacle}</h1>
      <a class="button" href="${finish.href}">Back to the app</a>`;

  return new Hono()
    .get(route, (c) => {
      const { order, finish } = open(c);
      return c.html(htmlPage('Payment', order.obstacle ? ended(order, finish) : choices(order)));
    })
    .post(route, async (c) => {
      const { status = '', seconds } = await readForm(c);
      const { order, finish } = open(c);
      if (order.obstacle) return c.redirect(c.req.url, 303);

      if (status === PAID || status === PENDING) order.pay(Number(seconds) * 1000 || 0);
      else order.cancel();
      finish.searchParams.set('orderId', String(randomInt(1e9)));
      finish.searchParams.set('orderStatusId', status);
      return c.redirect(finish.href, 303);
    });
}
