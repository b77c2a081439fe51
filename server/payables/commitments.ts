import { Hono } from 'hono';
import { z } from 'zod';
import type { Commitment, CommitmentPayableItemContainer } from '@/api/records/payables';
import type { User } from '@/api/records/users';
import { readBody } from '../http/body';
import type { SignedIn } from '../http/context';
import { forbid, refuse } from '../http/refusal';
import { settleSummary } from '../settlement/settleSummary';
import type { Database } from '../store/database';
import { now } from '../store/time';
import { takesPart } from './parties';

export const settleIdOf = ({ settle }: Commitment) => settle?.settle.id ?? '';

export const commitmentView =
  (database: Database, viewer: User) =>
  (commitment: Commitment): CommitmentPayableItemContainer => ({
    commitment: {
      ...commitment,
      modified_at: commitment.updated_at,
      settle: settleSummary(database, settleIdOf(commitment)),
    },
    permissions: { read: true, update: takesPart(viewer, commitment) },
  });

const marking = z.object({ commitment: z.object({ state: z.enum(['paid', 'unpaid']) }) });

export const commitmentRoutes = (database: Database) =>
  new Hono<SignedIn>().patch('/commitments/:id', async (c) => {
    const commitment = database.commitments.get(c.req.param('id'));
    // Only they know whether it was paid.
    if (!takesPart(c.var.user, commitment)) forbid('Only payer and receiver can change this.');
    const isPaid = (await readBody(c, marking)).commitment.state === 'paid';
    if (commitment.state === 'paid') refuse('base', 'This has been paid already.');
    if (commitment.state === 'processing') refuse('base', 'A payment for this is under way.');

    const changed = database.commitments.change(commitment.id, {
      state: isPaid ? 'marked' : 'unpaid',
      marked_as_paid_at: isPaid ? now() : null,
      // Otherwise an earlier payment that failed would be shown as the outcome.
      effective_payment: { payment: null },
      updated_at: now(),
    });
    return c.json(commitmentView(database, c.var.user)(changed));
  });
