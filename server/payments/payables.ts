import { Hono } from 'hono';
import { z } from 'zod';
import { readBody } from '../http/body';
import type { SignedIn } from '../http/context';
import { page } from '../http/paging';
import type { Database } from '../store/database';
import { now } from '../store/time';

const body = z.object({ view: z.object({ content_id: z.literal('payables') }) });

/** Routes of the payments tab: an empty list of payables, and marking it as viewed. */
export const payableRoutes = (database: Database) =>
  new Hono<SignedIn>()
    .get('/payables', (c) => c.json(page(c, [], 30, (payable) => payable)))
    .post('/views', async (c) => {
      await readBody(c, body);
      database.users.change(c.var.user.id, {
        totals: { payables: { created_since_last_view: 0, last_viewed_at: now() } },
      });
      return c.json({}, 201);
    });
