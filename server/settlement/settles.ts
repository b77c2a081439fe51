import { Hono } from 'hono';
import type { ListSettlement } from '@/api/records/balances';
import type { User } from '@/api/records/users';
import type { SignedIn } from '../http/context';
import { page } from '../http/paging';
import { refuse } from '../http/refusal';
import { requireMember } from '../lists/access';
import { actor, logActivity } from '../lists/activities';
import { commitmentView, settleIdOf } from '../payables/commitments';
import type { Database } from '../store/database';
import type { Settle } from '../store/rows';
import { settleList } from './settleList';
import { commitmentsOf } from './totals';

const settleView =
  (database: Database, viewer: User) =>
  (settle: Settle): ListSettlement => ({
    settle: {
      ...settle,
      list_name: database.lists.get(settle.list_id).name,
      commitments: database.commitments
        .where((commitment) => settleIdOf(commitment) === settle.id)
        .map(commitmentView(database, viewer)),
    },
  });

export const settleRoutes = (database: Database) =>
  new Hono<SignedIn>()
    .get('/lists/:id/settles', (c) => {
      const { list_id } = requireMember(database, c.var.user, c.req.param('id'));
      const settles = database.settles
        .where((settle) => settle.list_id === list_id)
        .sort((a, b) => b.created_at - a.created_at);
      return c.json(page(c, settles, 10, settleView(database, c.var.user)));
    })
    .post('/lists/:id/settles', (c) => {
      const { id, list_id } = requireMember(database, c.var.user, c.req.param('id'));
      if (commitmentsOf(database, list_id).length === 0) {
        refuse('base', 'Everybody is even, so there is nothing to settle.');
      }
      const settle = settleList(database, list_id);
      const data = { actor: actor(database, id) };
      logActivity(database, list_id, { type: 'list_settled', data });
      return c.json(settleView(database, c.var.user)(settle), 201);
    })
    .get('/settles/:id', (c) => {
      const settle = database.settles.get(c.req.param('id'));
      requireMember(database, c.var.user, settle.list_id);
      return c.json(settleView(database, c.var.user)(settle));
    });
