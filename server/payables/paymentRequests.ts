/*
 * Handles requests for payment of one commitment or one money transfer. A request row stores
 * little more than a reference to its target and the times at which it was declined or cancelled;
 * amount, names and state are read from the target whenever a view is made. Creating a request
 * links it to the target, and ending one deletes the transfer behind it. The signed-in routes
 * check the user's role against the target before they change anything, while viewing has a route
 * of its own.
 */
import { type Context, Hono } from 'hono';
import type { ListPayment } from '@/api/records/listItems';
import type { Party } from '@/api/records/parties';
import type { PaymentRequestPayableItemContainer } from '@/api/records/payables';
import type { SignedIn } from '../http/context';
import { forbid, refuse } from '../http/refusal';
import { forgetActivities, touch } from '../lists/activities';
import { settleSummary } from '../settlement/settleSummary';
import type { Database } from '../store/database';
import { makePaymentRequest } from '../store/records';
import type { PaymentRequestRow } from '../store/rows';
import { now } from '../store/time';
import { listPaymentView } from '../transactions/items';
import { settleIdOf } from './commitments';
import { countNewPayable } from './counter';
import { isParty } from './parties';

type Requested = PaymentRequestRow['payable'];

/** The commitment or money transfer that a request asks for, with the fields of a request. */
function targetOf(database: Database, payable: Requested) {
  if ('list_payment' in payable) {
    const transfer = listPaymentView(database, database.listPayments.get(payable.list_payment.id));
    // A deleted status outranks the state, and a transfer without a state counts as unpaid. The
    // callers below compare with 'unpaid', so they need this filled in.
    const state = transfer.status === 'deleted' ? 'deleted' : (transfer.state ?? 'unpaid');
    return { ...transfer, state, description: transfer.name };
  }
  const commitment = database.commitments.get(payable.commitment.id);
  // The list isn't taken from the commitment itself but from the settlement it belongs to.
  const { list_id, list_name } = settleSummary(database, settleIdOf(commitment)).settle;
  return {
    ...commitment,
    list_id,
    list_name,
    description: '',
    source_amount: commitment.amount,
    payer_name: commitment.payer.member_instance.nickname,
    beneficiary_name: commitment.beneficiary.member_instance.nickname,
  };
}

const accountOf = (party: Party | null) => ({
  user: party?.user ?? null,
  public_profile: party?.public_profile ?? null,
});

export function paymentRequestView(
  database: Database,
  { id, payable, declined_at, cancelled_at, created_at }: PaymentRequestRow,
  origin: string,
): PaymentRequestPayableItemContainer {
  const target = targetOf(database, payable);
  // Whichever changed last counts: a request made at 200 for a target updated at 150 gives 200,
  // and a payment at 300 moves it to 300.
  const updated_at = Math.max(created_at, target.updated_at);
  // Cancelling wins over declining. A declined request reads 'unpaid' although its transfer was
  // deleted; its declined_at is what makes the payments tab treat it as closed.
  return {
    payment_request: {
      id,
      payable,
      url: `${origin}/payment_requests/${id}`,
      state: cancelled_at ? 'deleted' : declined_at ? 'unpaid' : target.state,
      amount: target.amount,
      source_amount: target.source_amount,
      description: target.description,
      list_id: target.list_id,
      list_name: target.list_name,
      payer: accountOf(target.payer),
      payer_name: target.payer_name,
      beneficiary: accountOf(target.beneficiary),
      beneficiary_name: target.beneficiary_name,
      effective_payment: target.effective_payment,
      marked_as_paid_at: target.marked_as_paid_at,
      declined_at,
      created_at,
      updated_at,
      modified_at: updated_at,
    },
    permissions: { read: true },
  };
}

/** A payable has at most one request, so asking again returns the first one. */
export function requestPayment(database: Database, payable: Requested, created_at = now()) {
  const target = targetOf(database, payable);
  // This comes before the check on the state, so asking again for something already paid or
  // deleted returns its request instead of a refusal.
  const earlier = target.effective_payment_request.payment_request;
  if (earlier) return database.paymentRequests.get(earlier.id);
  if (target.state !== 'unpaid') refuse('base', 'There is nothing left to pay.');

  const request = database.paymentRequests.put(makePaymentRequest({ payable, created_at }));
  const table = 'commitment' in payable ? database.commitments : database.listPayments;
  // The link back to the request is what makes a second call find it. It also keeps the payments
  // tab from listing the target next to its open request.
  table.change(target.id, { effective_payment_request: { payment_request: { id: request.id } } });
  countNewPayable(database, target.payer);
  return request;
}

/** What a payment of this request pays. Refuses a request that was declined or cancelled. */
export function requestedPayable(database: Database, id: string): Requested {
  const { payable, declined_at, cancelled_at } = database.paymentRequests.get(id);
  if (declined_at || cancelled_at) refuse('base', 'This request is no longer open.');
  return payable;
}

/** Declines or cancels a request, and deletes the money transfer that was to be paid. */
export function endRequest(
  database: Database,
  id: string,
  ending: 'declined_at' | 'cancelled_at',
  time = now(),
) {
  const request = database.paymentRequests.get(id);
  // Ending a request twice in the same way changes nothing and keeps the first time. Cancelling
  // after a decline gets past this line, but is refused below because the transfer is 'deleted' by
  // then.
  if (request[ending]) return request;
  const { payable } = request;
  if ('commitment' in payable) return refuse('base', 'What a settlement asks for stays owed.');
  // Read through targetOf rather than from the table, so that a transfer without a state passes as
  // 'unpaid'.
  const transfer = targetOf(database, payable);
  if (transfer.state !== 'unpaid') refuse('base', 'This request is no longer open.');

  // The transfer and its request get the same time, so both show one moment of change.
  deleteTransfer(database, transfer, time);
  return database.paymentRequests.change(id, { [ending]: time });
}

function deleteTransfer(
  database: Database,
  { id, list_id }: Pick<ListPayment, 'id' | 'list_id'>,
  updated_at: number,
) {
  // Both fields are set, as readers look at either: targetOf goes by the status, and the payments
  // tab skips transfers whose status isn't 'active'.
  database.listPayments.change(id, { state: 'deleted', status: 'deleted', updated_at });
  forgetActivities(database, id);
  touch(database, list_id);
}

/** Ends a money transfer that nobody has paid, together with the request for it. */
export function endTransfer(database: Database, transfer: ListPayment, time: number) {
  const request = transfer.effective_payment_request.payment_request;
  // With a request, endRequest checks that the transfer is still unpaid. Without one nothing is
  // checked here, so the caller must know that it is unpaid.
  if (request) endRequest(database, request.id, 'cancelled_at', time);
  else deleteTransfer(database, transfer, time);
}

const view = (database: Database, c: Context, request: PaymentRequestRow) =>
  paymentRequestView(database, request, new URL(c.req.url).origin);

/** Anyone who has the link may see a request, signed in or not. */
export const openPaymentRequestRoutes = (database: Database) =>
  new Hono().get('/payment_requests/:id', (c) =>
    c.json(view(database, c, database.paymentRequests.get(c.req.param('id')))),
  );

export const paymentRequestRoutes = (database: Database) => {
  // The roles come from the target, because the request row doesn't hold the parties. A party
  // without a user matches nobody.
  function requireRole(c: Context<SignedIn>, payable: Requested, role: 'payer' | 'beneficiary') {
    if (isParty(c.var.user, targetOf(database, payable)[role])) return;
    forbid(`Only the ${role === 'payer' ? 'payer' : 'receiver'} can do this.`);
  }

  function create(c: Context<SignedIn>, payable: Requested) {
    // The one who is owed the money asks for it; the payer can't create a request.
    requireRole(c, payable, 'beneficiary');
    return c.json(view(database, c, requestPayment(database, payable)), 201);
  }

  // Without a name, c.req.param() returns all path parameters. Here that is { id }, exactly the
  // shape in which a request refers to its target.
  return new Hono<SignedIn>()
    .post('/commitments/:id/payment_requests', (c) => create(c, { commitment: c.req.param() }))
    .post('/list_payments/:id/payment_requests', (c) => create(c, { list_payment: c.req.param() }))
    .patch('/payment_requests/:id/decline', (c) => {
      const { id, payable } = database.paymentRequests.get(c.req.param('id'));
      // Declining is for the payer and cancelling for the beneficiary. Both go through endRequest
      // and differ in the field that gets the time.
      requireRole(c, payable, 'payer');
      return c.json(view(database, c, endRequest(database, id, 'declined_at')));
    })
    .delete('/payment_requests/:id', (c) => {
      const { id, payable } = database.paymentRequests.get(c.req.param('id'));
      requireRole(c, payable, 'beneficiary');
      return c.json(view(database, c, endRequest(database, id, 'cancelled_at')));
    });
};
