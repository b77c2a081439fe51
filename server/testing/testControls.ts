import { Hono } from 'hono';
import type { User } from '@/api/records/users';
import { addPerson } from '../accounts/accounts';
import { hashPassword } from '../accounts/passwordHash';
import { type Database, fill, type Records } from '../store/database';
import { makeUser } from '../store/records';
import type { Controls, Fault } from './controls';

type NewPerson = Partial<User> & { password: string; blocked?: boolean };

/** Control routes for browser tests. They have no authentication, so they need `--test`. */
export const testRoutes = (database: Database, { faults, requests }: Controls) =>
  new Hono()
    .post('/people', async (c) => {
      const { password, blocked = false, ...fields } = await c.req.json<NewPerson>();
      const user = addPerson(database, makeUser(fields), await hashPassword(password));
      database.accounts.change(user.id, { blocked });
      return c.json(user);
    })
    .post('/records', async (c) => {
      fill(database, await c.req.json<Records>());
      return c.json({});
    })
    .get('/records/:name', (c) => c.json(database[c.req.param('name') as keyof Database]))
    .post('/faults', async (c) => {
      faults.push(await c.req.json<Fault>());
      return c.json({});
    })
    .get('/requests', (c) => c.json(requests));
