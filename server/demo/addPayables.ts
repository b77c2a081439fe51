/*
 * Adds payment requests to the Lisbon list, one of them declined, and a transfer from Robin to
 * Mila that is paid through the app. Every request starts from an unpaid list payment made by
 * transfer. The list, its members and the users must exist by then, because the records point to
 * them by derived id.
 */
import { format } from 'date-fns/format';
import { endRequest, requestPayment } from '../payables/paymentRequests';
import { completeDuePayments, startPayment } from '../payments/paymentStates';
import type { Database } from '../store/database';
import { euros, makeListPayment, makePayment } from '../store/records';
import { DAY, now } from '../store/time';
import { idOf } from './idOf';
import { PEOPLE, type Person } from './people';

/**
 * Has to equal the list's name in the demo data, since the ids of the list and its members are
 * hashed from it.
 */
const LIST = 'Lisbon';

/**
 * The id of the account, which payments use; list payments use the member id, made from the list's
 * name and the person.
 */
const userId = (person: Person) => idOf(PEOPLE[person].email);

/** Payment requests in several states, and a money transfer that was paid through the app. */
export function addPayables(database: Database) {
  // What the old settlements asked for has long been seen.
  for (const { id } of database.users.where()) {
    const payables = { created_since_last_view: 0, last_viewed_at: now() - 2 * DAY };
    database.users.change(id, { totals: { payables } });
  }

  function transfer(daysAgo: number, name: string, cents: number, from: Person, to: Person) {
    const time = now() - daysAgo * DAY - 2 * 60 * 60;
    return database.listPayments.put(
      makeListPayment({
        id: idOf(LIST, name),
        list_id: idOf(LIST),
        name,
        amount: euros(cents),
        payer_id: idOf(LIST, from),
        beneficiary_id: idOf(LIST, to),
        payed_on: format(time * 1000, 'yyyy-MM-dd'),
        state: 'unpaid',
        marked_as_paid_at: null,
        created_at: time,
        updated_at: time,
      }),
    );
  }
  const request = ({ id, created_at }: ReturnType<typeof transfer>) =>
    requestPayment(database, { list_payment: { id } }, created_at);

  request(transfer(0, 'Your share of the flights', 4500, 'robin', 'sofia'));
  request(transfer(1, 'First half of the apartment', 6200, 'lucas', 'robin'));
  const declined = request(transfer(3, 'Sunscreen', 1450, 'mila', 'robin'));
  // Declined an hour after it was made: 3 days and 1 hour ago.
  endRequest(database, declined.id, 'declined_at', declined.created_at + 60 * 60);

  const { id, amount, created_at } = transfer(2, 'Cash for the market', 2000, 'robin', 'mila');
  const payment = database.payments.put(
    makePayment({
      payable: { kind: 'list_payment', id },
      amount,
      payer: { user: { id: userId('robin') } },
      beneficiary_id: userId('mila'),
    }),
  );
  startPayment(database, payment.id, 0);
  completeDuePayments(database);
  // Written last, so that these dates remain: the payment counts as paid when the transfer was
  // made, 2 days and 2 hours ago, and no payout is pending.
  database.payments.change(payment.id, { paid_at: created_at, expected_payout_at: null });
}
