import { Hono } from 'hono';
import { z } from 'zod';
import { readBody } from '../http/body';
import type { SignedIn } from '../http/context';
import { requireMember } from '../lists/access';
import { logChangedItem } from '../lists/activities';
import type { Database } from '../store/database';
import { makeExpense } from '../store/records';
import { now } from '../store/time';
import { addItem, day, requireChangeable, storeItem } from './itemChanges';
import { itemView } from './items';
import { changedSharedFields, newSharedFields, sharedFields } from './shares';

const own = { payed_by_id: z.string(), payed_on: day };
const newExpense = z.object({ expense: newSharedFields.extend(own) });
const changedExpense = z.object({ expense: changedSharedFields.extend(own) });

export const expenseRoutes = (database: Database) =>
  new Hono<SignedIn>()
    .post('/lists/:id/expenses', async (c) => {
      const { list_id } = requireMember(database, c.var.user, c.req.param('id'));
      const { shares_attributes, ...typed } = (await readBody(c, newExpense)).expense;
      const fields = sharedFields(typed.id, typed.payed_on, shares_attributes, typed);
      const expense = makeExpense({ ...fields, list_id, created_at: now() });
      addItem(database, database.expenses, expense);
      return c.json(itemView(database)(expense), 201);
    })
    .put('/expenses/:id', async (c) => {
      const { user } = c.var;
      const stored = requireChangeable(database, user, database.expenses, c.req.param('id'));
      const { shares, ...typed } = (await readBody(c, changedExpense)).expense;
      const fields = sharedFields(stored.id, typed.payed_on, shares, typed);
      const expense = storeItem(database, database.expenses, { ...stored, ...fields });
      logChangedItem(database, user, 'edit_expense', expense);
      return c.json(itemView(database)(expense));
    });
