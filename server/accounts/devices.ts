import { Hono } from 'hono';
import { z } from 'zod';
import { readBody } from '../http/body';
import type { SignedIn } from '../http/context';
import type { Database } from '../store/database';

const schema = z.object({
  device: z.object({ name: z.string(), fcm_token: z.string().optional() }),
});

export const deviceRoutes = (database: Database) =>
  new Hono<SignedIn>().patch('/devices/:id', async (c) => {
    const { device } = await readBody(c, schema);
    database.devices.put({ ...device, id: c.req.param('id'), user_id: c.var.user.id });
    return c.body(null, 204);
  });
