import { type Context, Hono } from 'hono';
import type { ListSettlement } from '@/api/records/balances';
import type { SignedIn } from '../http/context';
import { page } from '../http/paging';
import { refuse } from '../http/refusal';
import { requireMember } from '../lists/access';
import { actor, logActivity } from '../lists/activities';
import { commitmentView, settleIdOf } from '../payables/commitments';
import { takesPart } from '../payables/parties';
import type { Database } from '../store/database';
import type { Settle } from '../store/rows';
import { now } from '../store/time';
import { itemsWhere } from '../transactions/items';
import { reportUrls } from './report';
import { settleList } from './settleList';
import { isCounted } from './totals';

/** How long a new settlement is pending, so that the app has something to wait for. */
const COMMIT_SECONDS = 3;

const isPending = ({ created_at }: Settle) => now() < created_at + COMMIT_SECONDS;

const commitmentsIn = (database: Database, { id }: Settle) =>
  database.commitments.where((commitment) => settleIdOf(commitment) === id);

const settleView =
  (database: Database, c: Context<SignedIn>) =>
  (row: Settle): ListSettlement => {
    const { report_token, ...settle } = row;
    return {
      settle: {
        ...settle,
        state: isPending(row) ? 'pending' : 'committed',
        list_name: database.lists.get(row.list_id).name,
        reports: { pdf: reportUrls(c, report_token) },
        commitments: commitmentsIn(database, row).map(commitmentView(database, c.var.user)),
      },
    };
  };

export const settleRoutes = (database: Database) =>
  new Hono<SignedIn>()
    .get('/lists/:id/settles', (c) => {
      const { list_id } = requireMember(database, c.var.user, c.req.param('id'));
      const settles = database.settles
        .where((settle) => settle.list_id === list_id)
        // Of two settlements in the same second, the later one comes first.
        .reverse()
        .sort((a, b) => b.created_at - a.created_at);
      return c.json(page(c, settles, 10, settleView(database, c)));
    })
    .post('/lists/:id/settles', (c) => {
      const { id, list_id } = requireMember(database, c.var.user, c.req.param('id'));
      const pending = database.settles.where((row) => row.list_id === list_id && isPending(row));
      if (pending.length > 0 && itemsWhere(database, isCounted(list_id)).length === 0) {
        refuse('base', 'This list is being settled already.');
      }
      const settle = settleList(database, list_id, { settlerId: id });
      const data = { actor: actor(database, id) };
      logActivity(database, list_id, { type: 'list_settled', data });
      return c.json(settleView(database, c)(settle), 201);
    })
    .get('/settles/:id', (c) => {
      const settle = database.settles.get(c.req.param('id'));
      // Somebody who has left the list still pays or receives what it was settled with.
      if (!commitmentsIn(database, settle).some((one) => takesPart(c.var.user, one))) {
        requireMember(database, c.var.user, settle.list_id);
      }
      return c.json(settleView(database, c)(settle));
    });
