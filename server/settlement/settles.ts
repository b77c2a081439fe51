import { Hono } from 'hono';
import { z } from 'zod';
import type { ListSettlement } from '@/api/records/balances';
import type { Commitment, CommitmentPayableItemContainer } from '@/api/records/payables';
import type { User } from '@/api/records/users';
import { readBody } from '../http/body';
import type { SignedIn } from '../http/context';
import { page } from '../http/paging';
import { forbid, refuse } from '../http/refusal';
import { requireMember } from '../lists/access';
import { actor, logActivity } from '../lists/activities';
import type { Database } from '../store/database';
import type { Settle } from '../store/rows';
import { now } from '../store/time';
import { settleList } from './settleList';
import { settleSummary } from './settleSummary';
import { commitmentsOf } from './totals';

/** Only the payer and the beneficiary can mark a commitment: only they know whether it was paid. */
const canMark = (user: User, { payer, beneficiary }: Commitment) =>
  [payer, beneficiary].some((party) => party.user?.id === user.id);

const commitmentView =
  (database: Database, viewer: User) =>
  (commitment: Commitment): CommitmentPayableItemContainer => ({
    commitment: { ...commitment, settle: settleSummary(database, settleIdOf(commitment)) },
    permissions: { read: true, update: canMark(viewer, commitment) },
  });

const settleIdOf = ({ settle }: Commitment) => settle?.settle.id ?? '';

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

const marking = z.object({ commitment: z.object({ state: z.enum(['paid', 'unpaid']) }) });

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
    })
    .patch('/commitments/:id', async (c) => {
      const commitment = database.commitments.get(c.req.param('id'));
      if (!canMark(c.var.user, commitment)) forbid('Only payer and receiver can change this.');
      const isPaid = (await readBody(c, marking)).commitment.state === 'paid';
      const changed = database.commitments.change(commitment.id, {
        state: isPaid ? 'marked' : 'unpaid',
        marked_as_paid_at: isPaid ? now() : null,
        updated_at: now(),
      });
      return c.json(commitmentView(database, c.var.user)(changed));
    });
