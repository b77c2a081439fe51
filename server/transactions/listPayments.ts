import { Hono } from 'hono';
import { z } from 'zod';
import type { ListPayment } from '@/api/records/listItems';
import { readBody } from '../http/body';
import type { SignedIn } from '../http/context';
import { refuse } from '../http/refusal';
import { requireMember } from '../lists/access';
import { logNewItem } from '../lists/activities';
import type { Database } from '../store/database';
import { makeListPayment } from '../store/records';
import { now } from '../store/time';
import { addItem, day, itemFields, requireChangeable, storeItem } from './itemChanges';
import { itemView } from './items';

const fields = itemFields.extend({
  state: z.literal('marked').optional(),
  payer_id: z.string(),
  beneficiary_id: z.string(),
  payed_on: day,
});
const newPayment = z.object({ list_payment: fields });
const changedPayment = z.object({ list_payment: fields.omit({ id: true }) });

export const listPaymentRoutes = (database: Database) =>
  new Hono<SignedIn>()
    .post('/lists/:id/list_payments', async (c) => {
      const { list_id } = requireMember(database, c.var.user, c.req.param('id'));
      const { list_payment: typed } = await readBody(c, newPayment);
      const payment = makeListPayment({
        // Without a `state` in the request, the transfer awaits payment through a provider.
        state: 'unpaid',
        ...typed,
        list_id,
        marked_as_paid_at: typed.state ? now() : null,
        created_at: now(),
        updated_at: now(),
      });
      requireTwoPeople(payment);
      addItem(database, database.listPayments, payment);
      return c.json(itemView(database)(payment), 201);
    })
    .patch('/list_payments/:id', async (c) => {
      const { id } = c.req.param();
      const stored = requireChangeable(database, c.var.user, database.listPayments, id);
      const { list_payment: typed } = await readBody(c, changedPayment);
      const isPaidNow = typed.state === 'marked' && stored.state === 'unpaid';
      const payment = {
        ...stored,
        ...typed,
        marked_as_paid_at: isPaidNow ? now() : stored.marked_as_paid_at,
        updated_at: now(),
      };
      requireTwoPeople(payment);
      storeItem(database, database.listPayments, payment);
      if (isPaidNow) logNewItem(database, payment);
      return c.json(itemView(database)(payment));
    });

function requireTwoPeople({ payer_id, beneficiary_id }: ListPayment) {
  if (payer_id === beneficiary_id) refuse('beneficiary_id', 'Please choose somebody else.');
}
