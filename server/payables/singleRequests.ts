/*
 * Creates, changes and cancels requests that one user sends to others, and the payables under
 * them. A split request gets its payables at once, one for each share; an open request gets one
 * each time somebody starts to pay. The routes check the input and the user's role, change the
 * rows, and answer with views that are computed from the rows for the signed-in user. Ended
 * requests refuse new payables, and their existing ones can't be changed or declined.
 */
import { type Context, Hono } from 'hono';
import { z } from 'zod';
import type { Amount } from '@/api/records/amount';
import type { SinglePayable, SinglePaymentRequest } from '@/api/records/payables';
import type { User } from '@/api/records/users';
import { readBody, text } from '../http/body';
import type { SignedIn } from '../http/context';
import { filter, filterList, page } from '../http/paging';
import { forbid, refuse } from '../http/refusal';
import { removePicture, upload } from '../lists/pictures';
import type { Database } from '../store/database';
import { makeSinglePayable, makeSinglePaymentRequest } from '../store/records';
import { DAY, now } from '../store/time';
import { countNewPayable } from './counter';
import { isParty } from './parties';
import {
  debtorOf,
  hasEnded,
  isPayable,
  payablesOf,
  singlePayableView,
  singleRequestView,
} from './singleViews';

const LIFETIME = 14 * DAY;
const NO_AMOUNT = 'Please fill in your amount.';
const CLOSED = 'This request is no longer open.';

/**
 * Missing, broken and zero amounts all get the same message; 1 is the lowest that passes.
 */
const fractional = z.int(NO_AMOUNT).min(1, NO_AMOUNT);
const amount = z.object({ fractional, currency: z.string().length(3) });
const share = z.object({
  splitted_user_id: z.string(),
  splitted_user_nickname: text('name'),
  amount,
});
/**
 * Here the amount may be null or left out, because an open request can leave it to the payer. The
 * route below decides when that is allowed.
 */
const newRequest = z.object({
  single_payment_request: z.object({
    amount: amount.extend({ fractional: fractional.nullable().default(null) }),
    description: text('description'),
    splitted: z.boolean(),
    variable_amount: z.boolean(),
    single_payables_attributes: z.array(share).default([]),
  }),
});
const newPayable = z.object({ single_payable: z.object({ amount }) });
const payableChanges = z.object({
  single_payable: z.object({ payer_message: z.string().max(255) }),
});

/** With shares the request is split; without, it is open to anyone who has its link. */
export function addSingleRequest(
  database: Database,
  beneficiary: User,
  fields: Partial<SinglePaymentRequest>,
  shares: z.infer<typeof share>[] = [],
) {
  const { created_at = now() } = fields;
  // The shares get these times too. As fields is spread last on the request, an expires_at given
  // there changes the request but not the stored shares; their views take the expiry from the
  // request.
  const times = { created_at, updated_at: created_at, expires_at: created_at + LIFETIME };
  const request = database.singleRequests.put(
    makeSinglePaymentRequest({
      beneficiary: { user: { id: beneficiary.id } },
      splitted: shares.length > 0,
      open: shares.length === 0,
      ...times,
      ...fields,
    }),
  );
  for (const { splitted_user_id: id, ...share } of shares) {
    // The id of a typed name is not that of a user.
    const splitted_user = database.users.find(id) ? { user: { id } } : null;
    const isOwn = id === beneficiary.id;
    // The share of the receiver needs no payment, so it starts as 'marked', which the totals count
    // as paid. For 15 euros split three ways, one of three is then settled from the start.
    database.singlePayables.put(
      makeSinglePayable({
        ...share,
        ...times,
        single_payment_request_id: request.id,
        splitted_user,
        state: isOwn ? 'marked' : 'unpaid',
      }),
    );
    // Nobody is told of their own share. For a typed name the party passed on is null.
    if (!isOwn) countNewPayable(database, splitted_user);
  }
  return request;
}

/** The start of a payment on an open request. */
export function addSinglePayable(database: Database, payer: User, id: string, offered: Amount) {
  const request = database.singleRequests.get(id);
  // A split request is refused, since its payables exist already. So is the receiver, who can't
  // pay their own request.
  if (!request.open || isParty(payer, request.beneficiary)) forbid('This is not yours to pay.');
  if (hasEnded(request)) refuse('base', CLOSED);
  // With a variable amount any offered sum will do, but the currency must still match. Otherwise
  // 500 asked and 499 offered is refused.
  const isAsked = request.variable_amount || offered.fractional === request.amount.fractional;
  if (!isAsked || offered.currency !== request.amount.currency) {
    refuse('amount', 'This is not the amount that was asked for.');
  }
  // The payer is stored at the start of the attempt. Until it is paid, the payable counts in no
  // total and isn't listed in the payments tab.
  return database.singlePayables.put(
    makeSinglePayable({
      single_payment_request_id: id,
      amount: offered,
      payer: { user: { id: payer.id } },
      created_at: now(),
      updated_at: now(),
    }),
  );
}

/** Anyone who is signed in and has the link may see a request and its payables. */
export function singleRequestRoutes(database: Database) {
  const originOf = (c: Context) => new URL(c.req.url).origin;
  const requestView = (c: Context<SignedIn>, request: SinglePaymentRequest) =>
    singleRequestView(database, c.var.user, request, originOf(c));
  const payableView = (c: Context<SignedIn>, payable: SinglePayable) =>
    singlePayableView(database, c.var.user, payable, originOf(c));

  // Looks at the role but not at whether the request has ended, so the receiver can still change
  // the picture afterwards.
  function requireOwnRequest(user: User, id: string) {
    const request = database.singleRequests.get(id);
    return isParty(user, request.beneficiary) ? request : forbid('Only the receiver can do this.');
  }

  // The role is checked before the state, so outsiders aren't told whether a payable is still
  // open. A share without an account has no debtor and is refused for everyone.
  function requireOwnPayable(user: User, id: string) {
    const payable = database.singlePayables.get(id);
    const request = database.singleRequests.get(payable.single_payment_request_id);
    if (!isParty(user, debtorOf(request, payable))) forbid('Only the payer can do this.');
    return isPayable(request, payable) ? payable : refuse('base', CLOSED);
  }

  return new Hono<SignedIn>()
    .post('/single_payment_requests', async (c) => {
      const { user } = c.var;
      const { single_payables_attributes, splitted, ...fields } = (await readBody(c, newRequest))
        .single_payment_request;
      // Shares sent along with a request that isn't split are dropped, which makes it an open one.
      // addSingleRequest derives the kind from the number of shares, not from the flag.
      const shares = splitted ? single_payables_attributes : [];
      // An amount may be missing in just one case: not split, with a variable amount.
      if (fields.amount.fractional === null && (splitted || !fields.variable_amount)) {
        refuse('amount', NO_AMOUNT);
      }
      // This also catches an empty list, for which every() is true. A request marked as split thus
      // has at least one share, and one for somebody other than the receiver.
      if (splitted && shares.every(({ splitted_user_id }) => splitted_user_id === user.id)) {
        refuse('base', 'Please add a participant.');
      }
      if (shares.some((share) => share.amount.currency !== fields.amount.currency)) {
        refuse('amount', 'All shares must be in the currency of the total.');
      }
      return c.json(requestView(c, addSingleRequest(database, user, fields, shares)), 201);
    })
    .get('/single_payment_requests/:id', (c) =>
      c.json(requestView(c, database.singleRequests.get(c.req.param('id')))),
    )
    .delete('/single_payment_requests/:id', (c) => {
      const { id, cancelled_at } = requireOwnRequest(c.var.user, c.req.param('id'));
      // A second cancellation passes no changes, so the first time of cancelling stands.
      const changes = cancelled_at ? {} : { cancelled_at: now(), updated_at: now() };
      return c.json(requestView(c, database.singleRequests.change(id, changes)));
    })
    .patch('/single_payment_requests/:id/image', async (c) => {
      const { id, image: old } = requireOwnRequest(c.var.user, c.req.param('id'));
      // The old picture is handed over together with the new upload, so its reference must be read
      // before the row changes.
      const image = await upload(database, c, 'image', old.image);
      return c.json(database.singleRequests.change(id, { image: { image } }).image);
    })
    .delete('/single_payment_requests/:id/image', (c) => {
      const { id, image: old } = requireOwnRequest(c.var.user, c.req.param('id'));
      removePicture(database, old.image);
      return c.json(database.singleRequests.change(id, { image: { image: null } }).image);
    })
    .get('/single_payment_requests/:id/single_payables', (c) => {
      const { id } = database.singleRequests.get(c.req.param('id'));
      const state = filter(c, 'state');
      const users = filterList(c, 'included_users');
      // The filter looks at the stored state. A declined share keeps the state 'unpaid', so it is
      // still found under that.
      const payables = payablesOf(database, id).filter(
        (one) =>
          (!state || one.state === state) &&
          (!users.length || users.includes(one.splitted_user?.user?.id ?? '')),
      );
      return c.json(page(c, payables, 30, (payable) => payableView(c, payable)));
    })
    .post('/single_payment_requests/:id/single_payables', async (c) => {
      const { amount } = (await readBody(c, newPayable)).single_payable;
      const payable = addSinglePayable(database, c.var.user, c.req.param('id'), amount);
      return c.json(payableView(c, payable), 201);
    })
    .get('/single_payables/:id', (c) =>
      c.json(payableView(c, database.singlePayables.get(c.req.param('id')))),
    )
    .patch('/single_payables/:id', async (c) => {
      const { id } = requireOwnPayable(c.var.user, c.req.param('id'));
      const changes = (await readBody(c, payableChanges)).single_payable;
      return c.json(payableView(c, database.singlePayables.change(id, changes)));
    })
    .delete('/single_payables/:id', (c) => {
      const { id } = requireOwnPayable(c.var.user, c.req.param('id'));
      // The state stays 'unpaid' and the time marks the decline. isPayable looks at that time, so
      // a declined payable can't be changed or declined again.
      const changes = { declined_at: now(), updated_at: now() };
      return c.json(payableView(c, database.singlePayables.change(id, changes)));
    });
}
