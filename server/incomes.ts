/*
 * Adds and edits incomes. Both routes check access first, then validate the body, turn it into
 * record fields with `sharedFields`, and store the result through the checks that `listItems.ts`
 * has for all items. The activity is logged last, so an income that is refused leaves no entry
 * behind.
 */
import { Hono } from 'hono';
import { z } from 'zod';
import { makeIncome } from '@/testing/records';
import { requireMember } from './access';
import { actor, itemSummary, logActivity } from './activities';
import { readBody } from './body';
import { now, type SignedIn } from './context';
import type { Database } from './database';
import { addItem, day, requireChangeable, storeItem } from './itemChanges';
import { itemView } from './items';
import { changedSharedFields, newSharedFields, sharedFields } from './shares';

const own = { received_by_id: z.string(), received_on: day };
const newIncome = z.object({ income: newSharedFields.extend(own) });
const changedIncome = z.object({ income: changedSharedFields.extend(own) });

export const incomeRoutes = (database: Database) =>
  new Hono<SignedIn>()
    .post('/lists/:id/incomes', async (c) => {
      // The list id is taken from the membership, so an income can't be put on a list through its
      // body.
      const { list_id } = requireMember(database, c.var.user, c.req.param('id'));
      const { shares_attributes, ...typed } = (await readBody(c, newIncome)).income;
      const fields = sharedFields(typed.id, typed.received_on, shares_attributes, typed);
      const income = addItem(
        database,
        database.incomes,
        makeIncome({ ...fields, list_id, created_at: now() }),
      );
      // The new entry names the person who received the money, who need not be the one who typed
      // it in. An edit names the editor instead.
      const data = { receiver: actor(database, income.received_by_id), ...itemSummary(income) };
      logActivity(database, income.list_id, { type: 'add_income', data }, { itemId: income.id });
      return c.json(itemView(database)(income), 201);
    })
    .put('/incomes/:id', async (c) => {
      const { user } = c.var;
      const stored = requireChangeable(database, user, database.incomes, c.req.param('id'));
      const { shares, ...typed } = (await readBody(c, changedIncome)).income;
      // The id comes from the stored income, so an edit can't move it to another id.
      const fields = sharedFields(stored.id, typed.received_on, shares, typed);
      // Anything that `fields` doesn't contain keeps its stored value.
      const income = storeItem(database, database.incomes, { ...stored, ...fields });
      // `requireChangeable` has checked the membership already; this call is for the member's id,
      // which differs from the user's id.
      const own = requireMember(database, user, income.list_id);
      const data = { actor: actor(database, own.id), ...itemSummary(income) };
      logActivity(database, income.list_id, { type: 'edit_income', data }, { itemId: income.id });
      return c.json(itemView(database)(income));
    });
