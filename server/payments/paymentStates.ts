import { isEqual } from 'es-toolkit/predicate';
import type { User } from '@/api/records/users';
import { refuse } from '../http/refusal';
import type { Database } from '../store/database';
import { makePayment } from '../store/records';
import type { FinancialAccountRow, PaymentRow } from '../store/rows';
import { DAY, now } from '../store/time';
import { accountsOf, activeAccountOf, addBankAccount } from './financialAccounts';
import { PAYABLE_KINDS, type PayableKindName } from './payableKinds';

// A payment is unpaid, then processing, then paid; or it is cancelled before any money has moved.
// Its payable changes only when the money leaves, so an abandoned payment blocks nothing.

export const payableOf = (database: Database, { kind, id }: PaymentRow['payable']) =>
  PAYABLE_KINDS[kind as PayableKindName](database, id);

/** Why the payment can't go ahead, or undefined if it can. */
export function obstacleTo(database: Database, payment: PaymentRow) {
  const { state, amount, beneficiaryId } = payableOf(database, payment.payable);
  if (state === 'processing') return 'A payment for this is under way.';
  if (state === 'deleted') return 'This can no longer be paid.';
  if (state !== 'unpaid') return 'This has been paid already.';
  if (payment.state !== 'unpaid') return 'This payment was cancelled.';
  const isAsOffered = isEqual(amount, payment.amount) && beneficiaryId === payment.beneficiary_id;
  return isAsOffered ? undefined : 'The amount or the receiver has changed. Please start again.';
}

export function requireNoObstacle(database: Database, payment: PaymentRow) {
  const obstacle = obstacleTo(database, payment);
  if (obstacle) refuse('base', obstacle);
}

export function createPayment(
  database: Database,
  payer: User | undefined,
  payable: PaymentRow['payable'],
  { funding_option_id, payer_message }: { funding_option_id: string; payer_message?: string },
) {
  const { payment_type, amount, beneficiary_id } =
    database.fundingOptions.find(funding_option_id) ??
    refuse('funding_option_id', 'This way to pay is no longer offered.');
  const payment = makePayment({
    payment_type,
    payable,
    amount,
    beneficiary_id,
    payer: payer && { user: { id: payer.id } },
    payer_message: payer_message ?? null,
    updated_at: now(),
  });
  requireNoObstacle(database, payment);
  return database.payments.put(payment);
}

/** Takes the money from the payer. It arrives after the delay. */
export function startPayment(database: Database, id: string, delayMs: number) {
  const payment = database.payments.get(id);
  requireNoObstacle(database, payment);
  const method = payment.payment_type === 'paypal' ? 'paypal' : 'bank';
  const payer = database.users.find(payment.payer?.user?.id ?? '');
  const from = payer && payingAccount(database, payer, payment);
  move(database, id, 'processing', {
    due_at: Date.now() + delayMs,
    payer: from && { ...payment.payer, financial_account: { id: from.id } },
    payer_account_holder: from?.account_holder ?? null,
    payer_financial_account: accountView(from),
    beneficiary_financial_account: accountView(
      activeAccountOf(database, payment.beneficiary_id, method),
    ),
  });
}

export function cancelPayment(database: Database, id: string) {
  requireNoObstacle(database, database.payments.get(id));
  move(database, id, 'cancelled', {});
}

export function completeDuePayments(database: Database) {
  const isDue = ({ state, due_at = 0 }: PaymentRow) =>
    state === 'processing' && due_at <= Date.now();
  for (const { id, payment_type } of database.payments.where(isDue)) {
    const expected_payout_at = payment_type === 'paypal' ? null : now() + DAY;
    move(database, id, 'paid', { paid_at: now(), expected_payout_at });
  }
}

function move(
  database: Database,
  id: string,
  state: 'processing' | 'paid' | 'cancelled',
  changes: Partial<PaymentRow>,
) {
  const updated_at = now();
  const payment = database.payments.change(id, { ...changes, state, updated_at });
  const user = state === 'cancelled' ? undefined : payment.payer?.user;
  payableOf(database, payment.payable).take(
    {
      state: state === 'cancelled' ? 'unpaid' : state,
      effective_payment: { payment: { id } },
      updated_at,
    },
    { payer: user ? { user, public_profile: user } : null, message: payment.payer_message },
  );
}

/** A first bank payment verifies the payer's account, which they can then choose to prefer. */
function payingAccount(database: Database, payer: User, { payment_type }: PaymentRow) {
  if (payment_type === 'paypal') return activeAccountOf(database, payer.id, 'paypal');
  return (
    activeAccountOf(database, payer.id, 'bank') ??
    accountsOf(database, payer.id, 'bank').find(({ state }) => state === 'inactive') ??
    addBankAccount(database, payer, payment_type, { state: 'inactive' })
  );
}

const accountView = (account?: FinancialAccountRow) =>
  account && {
    financial_account: {
      user_id: account.user_id,
      account_holder: account.account_holder ?? '',
      account_number: account.account_number ?? { prefix: '', last_4: '' },
    },
  };
