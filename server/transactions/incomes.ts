import { Hono } from 'hono';
import { z } from 'zod';
import { readBody } from '../http/body';
import type { SignedIn } from '../http/context';
import { requireMember } from '../lists/access';
import { logChangedItem } from '../lists/activities';
import type { Database } from '../store/database';
import { makeIncome } from '../store/records';
import { now } from '../store/time';
import { addItem, day, requireChangeable, storeItem } from './itemChanges';
import { itemView } from './items';
import { changedSharedFields, newSharedFields, sharedFields } from './shares';

const own = { received_by_id: z.string(), received_on: day };
const newIncome = z.object({ income: newSharedFields.extend(own) });
const changedIncome = z.object({ income: changedSharedFields.extend(own) });

export const incomeRoutes = (database: Database) =>
  new Hono<SignedIn>()
    .post('/lists/:id/incomes', async (c) => {
      const { list_id } = requireMember(database, c.var.user, c.req.param('id'));
      const { shares_attributes, ...typed } = (await readBody(c, newIncome)).income;
      const fields = sharedFields(typed.id, typed.received_on, shares_attributes, typed);
      const income = makeIncome({ ...fields, list_id, created_at: now() });
      addItem(database, database.incomes, income);
      return c.json(itemView(database)(income), 201);
    })
    .put('/incomes/:id', async (c) => {
      const { user } = c.var;
      const stored = requireChangeable(database, user, database.incomes, c.req.param('id'));
      const { shares, ...typed } = (await readBody(c, changedIncome)).income;
      const fields = sharedFields(stored.id, typed.received_on, shares, typed);
      const income = storeItem(database, database.incomes, { ...stored, ...fields });
      logChangedItem(database, user, 'edit_income', income);
      return c.json(itemView(database)(income));
    });
