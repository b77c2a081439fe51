/*
 * Computes what a user sees of single payment requests and their payables, and holds the rules on
 * who owes a payable and whether it can be paid. The view of a request gathers its payables to
 * work out totals, state and permissions. The view of a payable builds on that view and embeds it,
 * so both agree on the request. Nothing is written here: an expiry takes effect simply because
 * time is compared on each read.
 */
import { sumBy } from 'es-toolkit/math';
import type { Party } from '@/api/records/parties';
import type {
  SinglePayable,
  SinglePayableItemContainer,
  SinglePaymentRequest,
  SinglePaymentRequestPayableItemContainer,
} from '@/api/records/payables';
import type { User } from '@/api/records/users';
import { profileOf } from '../accounts/friends';
import type { Database } from '../store/database';
import { now } from '../store/time';
import { isParty } from './parties';

// The rows name people by id. Profiles, totals and the state of a request are worked out here.

export const payablesOf = (database: Database, requestId: string) =>
  database.singlePayables.where((payable) => payable.single_payment_request_id === requestId);

/**
 * Not cancelled means null, so undefined would count as cancelled. At the exact moment of
 * expires_at the request is still open.
 */
export const hasEnded = ({ cancelled_at, expires_at }: SinglePaymentRequest) =>
  cancelled_at !== null || expires_at < now();

/**
 * The row of a payable isn't touched when its request is cancelled or expires, so the request has
 * to be checked along with it.
 */
export const isPayable = (request: SinglePaymentRequest, payable: SinglePayable) =>
  payable.state === 'unpaid' && !payable.declined_at && !hasEnded(request);

/** The person for whom the payable is meant. */
export const debtorOf = (request: SinglePaymentRequest, payable: SinglePayable) =>
  request.splitted ? payable.splitted_user : payable.payer;

/**
 * A party without an account, or whose id isn't in the users table, becomes null.
 */
function partyView(database: Database, party?: Party | null) {
  const user = database.users.find(party?.user?.id ?? '');
  return user ? { user: { id: user.id }, public_profile: profileOf(user) } : null;
}

export function singleRequestView(
  database: Database,
  user: User,
  request: SinglePaymentRequest,
  origin: string,
): SinglePaymentRequestPayableItemContainer {
  const all = payablesOf(database, request.id);
  const paid = all.filter(({ state }) => state === 'paid' || state === 'marked');
  const declined = all.filter(({ declined_at }) => declined_at);
  const beneficiary = partyView(database, request.beneficiary);
  // Shares of typed names have no user id, so they count as others too.
  const others = all.filter(
    ({ splitted_user }) => splitted_user?.user?.id !== beneficiary?.user.id,
  );
  // An open request has a payable for every attempt to pay, and only the paid ones count.
  const counted = request.open ? paid : all;
  // Declined shares don't hold a split request up: with one marked, one paid and one declined, 2 +
  // 1 equals 3 and it is 'paid'. An open request stays 'unpaid' whatever comes in, as more people
  // may pay.
  const isFinished = !request.open && paid.length + declined.length === all.length;
  // The request's own time is always among the values, so this works without payables as well.
  // Abandoned attempts on an open request don't move it.
  const updated_at = Math.max(request.updated_at, ...counted.map((payable) => payable.updated_at));
  const isOwn = isParty(user, beneficiary);

  return {
    single_payment_request: {
      ...request,
      url: `${origin}/single_payment_requests/${request.id}`,
      state: isFinished ? 'paid' : 'unpaid',
      beneficiary,
      beneficiary_name: beneficiary?.public_profile.full_name ?? '',
      total_amount_paid: {
        fractional: sumBy(paid, ({ amount }) => amount.fractional),
        currency: request.amount.currency,
      },
      total_payables: counted.length,
      total_payables_paid: paid.length,
      total_payables_declined: request.open ? 0 : declined.length,
      one_on_one: request.splitted && others.length === 1,
      cancelled: request.cancelled_at !== null,
      updated_at,
      modified_at: updated_at,
    },
    permissions: {
      read: true,
      delete: isOwn && !hasEnded(request),
      image: { permissions: { read: true, update: isOwn, delete: isOwn } },
    },
  };
}

export function singlePayableView(
  database: Database,
  user: User,
  payable: SinglePayable,
  origin: string,
): SinglePayableItemContainer {
  // The view keeps the fields of the row, such as splitted, cancelled_at and expires_at, so the
  // rules above can be applied to it.
  const { single_payment_request: request, permissions } = singleRequestView(
    database,
    user,
    database.singleRequests.get(payable.single_payment_request_id),
    origin,
  );
  const payer = partyView(database, payable.payer);
  // Depends on who is looking: the same payable can be changed by its debtor and not by the
  // receiver.
  const mayChange = isParty(user, debtorOf(request, payable)) && isPayable(request, payable);
  // Cancelling a request leaves its paid shares alone, so they aren't shown as cancelled. The
  // payments tab reads this field and expires_at to tell whether a payable is open.
  const cancelled_at = payable.state === 'unpaid' ? request.cancelled_at : null;

  return {
    single_payable: {
      ...payable,
      single_payment_request: request,
      payer,
      payer_name: payer?.public_profile.full_name ?? '',
      splitted_user: partyView(database, payable.splitted_user),
      declined: payable.declined_at !== null,
      cancelled: cancelled_at !== null,
      cancelled_at,
      expires_at: request.expires_at,
      modified_at: payable.updated_at,
    },
    permissions: {
      read: true,
      update: mayChange,
      delete: mayChange,
      single_payment_request: { permissions },
    },
  };
}

/** What the payments tab lists: the user's requests, and what they owe or have paid for others'. */
export function listedSingles(database: Database, user: User, origin: string) {
  const requests = database.singleRequests.where(({ beneficiary }) => isParty(user, beneficiary));
  // A share is listed for its debtor whether paid or not. For a payer it is listed once it has
  // left 'unpaid', which hides abandoned attempts but shows what they paid on an open request or
  // for somebody without an account. Marked shares are the receiver's own and stay out.
  const payables = database.singlePayables.where(
    ({ state, splitted_user, payer }) =>
      state !== 'marked' &&
      (isParty(user, splitted_user) || (isParty(user, payer) && state !== 'unpaid')),
  );
  return [
    ...requests.map((request) => singleRequestView(database, user, request, origin)),
    ...payables.map((payable) => singlePayableView(database, user, payable, origin)),
  ];
}
