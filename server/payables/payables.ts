/*
 * Builds the payments tab of the signed-in user and records when it was viewed. Each kind of
 * payable has a function that queries its own table and returns finished containers. The list
 * route joins these, filters them by open or not, sorts them by last change and cuts out a page.
 * Openness and sort time are read from the record inside a container, so a view must carry the
 * fields of Listed that apply to it.
 */
import { Hono } from 'hono';
import { z } from 'zod';
import type { PayableItemContainer } from '@/api/records/payables';
import type { User } from '@/api/records/users';
import { readBody } from '../http/body';
import type { SignedIn } from '../http/context';
import { filterList, page } from '../http/paging';
import type { Database } from '../store/database';
import { now } from '../store/time';
import { itemView } from '../transactions/items';
import { commitmentView } from './commitments';
import { directPayableView } from './directPayables';
import { isParty, takesPart } from './parties';
import { paymentRequestView } from './paymentRequests';
import { listedSingles } from './singleViews';

/** The payables of one kind that this user's payments tab lists. `origin` is for links. */
type PayableKind = (database: Database, user: User, origin: string) => PayableItemContainer[];

// Each debt is listed once: a request stands in for its transfer, and for an open commitment.

const commitments: PayableKind = (database, user) =>
  database.commitments
    .where((commitment) => takesPart(user, commitment))
    .map(commitmentView(database, user))
    .filter(
      (container) =>
        !container.commitment.effective_payment_request.payment_request || !isOpen(container),
    );

/**
 * The views are built before filtering, because a request row only points at its target and the
 * payer and beneficiary come from there. A closed request for a commitment drops out, as the
 * closed commitment is then listed itself. A request for a transfer stays, since transfers with a
 * request are skipped below.
 */
const paymentRequests: PayableKind = (database, user, origin) =>
  database.paymentRequests
    .where()
    .map((request) => paymentRequestView(database, request, origin))
    .filter(({ payment_request }) => takesPart(user, payment_request))
    .filter((container) => container.payment_request.payable.list_payment || isOpen(container));

/** Transfers that were entered by hand were never owed, so they aren't listed. */
const transfers: PayableKind = (database, user) =>
  database.listPayments
    .where(
      ({ state, status, effective_payment_request }) =>
        state !== 'marked' && status === 'active' && !effective_payment_request.payment_request,
    )
    .map(itemView(database))
    .filter((container) => 'list_payment' in container)
    .filter(({ list_payment }) => takesPart(user, list_payment));

/** The receiver hears of a direct payment only once the money is on its way. */
const directPayables: PayableKind = (database, user) =>
  database.directPayables
    .where((payable) =>
      payable.state === 'unpaid' ? isParty(user, payable.payer) : takesPart(user, payable),
    )
    .map(directPayableView);

/**
 * Sorting is stable, so this order decides between payables that changed at the same moment.
 */
const KINDS: PayableKind[] = [
  commitments,
  paymentRequests,
  transfers,
  directPayables,
  listedSingles,
];

type Listed = {
  state?: string;
  created_at: number;
  modified_at?: number;
  declined_at?: number | null;
  cancelled_at?: number | null;
  expires_at?: number;
};

/**
 * Apart from permissions a container has one key, named after its kind, so the first remaining
 * value is the record.
 */
const recordOf = ({ permissions: _, ...kind }: PayableItemContainer) =>
  Object.values(kind)[0] as Listed;

/**
 * A declined, cancelled or expired payable can still have the state 'unpaid', so the state alone
 * doesn't settle it. For example, 'unpaid' with an expires_at in the past is not open and falls
 * under "paid" in the filter.
 */
function isOpen(container: PayableItemContainer) {
  const { state, declined_at, cancelled_at, expires_at } = recordOf(container);
  const hasEnded = declined_at || cancelled_at || (expires_at && expires_at < now());
  return (state === 'unpaid' || state === 'processing') && !hasEnded;
}

function changedAt(container: PayableItemContainer) {
  const { modified_at, created_at } = recordOf(container);
  return modified_at || created_at;
}

const viewed = z.object({ view: z.object({ content_id: z.literal('payables') }) });

export const payableRoutes = (database: Database) =>
  new Hono<SignedIn>()
    .get('/payables', (c) => {
      // The filter groups states: "unpaid" is everything that is open, "paid" is the rest.
      const states = filterList(c, 'state');
      // The kinds are computed in full for each call, because filtering and sorting have to come
      // before paging. Without a state filter, open and closed payables are both kept.
      const payables = KINDS.flatMap((kind) =>
        kind(database, c.var.user, new URL(c.req.url).origin),
      )
        .filter((payable) => !states.length || states.includes(isOpen(payable) ? 'unpaid' : 'paid'))
        .sort((a, b) => changedAt(b) - changedAt(a));
      return c.json(page(c, payables, 30, (payable) => payable));
    })
    .post('/views', async (c) => {
      await readBody(c, viewed);
      database.users.change(c.var.user.id, {
        totals: { payables: { created_since_last_view: 0, last_viewed_at: now() } },
      });
      return c.json({}, 201);
    });
