/*
 * Creates payment requests that belong to no list and plays out what happened to them: some shares
 * are paid, one is declined and others stay open. A request is stored first, with a share for each
 * person or, for the open gift, with none; pay then settles one payable at a time. The users must
 * already exist.
 */
import type { SinglePayable, SinglePaymentRequest } from '@/api/records/payables';
import { addSinglePayable, addSingleRequest } from '../payables/singleRequests';
import { payablesOf } from '../payables/singleViews';
import { completeDuePayments, startPayment } from '../payments/paymentStates';
import type { Database } from '../store/database';
import { euros, makePayment } from '../store/records';
import { DAY, now } from '../store/time';
import { idOf } from './idOf';
import { PEOPLE, type Person } from './people';

const HOUR = 60 * 60;

/** Requests outside any list: split, one-on-one and open, from Robin and to Robin. */
export function addSingleRequests(database: Database) {
  const userOf = (person: Person) => database.users.get(idOf(PEOPLE[person].email));

  // The id is hashed from the description, so each description may be used once. The fields are
  // spread last and can replace the defaults.
  const request = (
    from: Person,
    daysAgo: number,
    description: string,
    fields: Partial<SinglePaymentRequest>,
    shares?: Parameters<typeof addSingleRequest>[3],
  ) =>
    addSingleRequest(
      database,
      userOf(from),
      {
        id: idOf(description),
        description,
        created_at: now() - daysAgo * DAY - 5 * HOUR,
        ...fields,
      },
      shares,
    );

  // The cents are what each person owes, not the total: 3850 for four people makes a request of
  // 15400.
  function split(from: Person, daysAgo: number, what: string, cents: number, people: Person[]) {
    const shares = people.map((person) => ({
      splitted_user_id: userOf(person).id,
      splitted_user_nickname: PEOPLE[person].name.join(' '),
      amount: euros(cents),
    }));
    const split = request(from, daysAgo, what, { amount: euros(cents * people.length) }, shares);
    // Finds a share by position, so it needs the payables in the order of people, and a person
    // from that array.
    const shareOf = (person: Person) =>
      payablesOf(database, split.id)[people.indexOf(person)] as SinglePayable;
    return { ...split, shareOf };
  }

  function pay(asked: SinglePaymentRequest, { id, amount }: SinglePayable, by: Person, text = '') {
    const payment = database.payments.put(
      makePayment({
        payable: { kind: 'single_payable', id },
        amount,
        payer: { user: { id: userOf(by).id } },
        payer_message: text,
        beneficiary_id: asked.beneficiary?.user?.id,
      }),
    );
    startPayment(database, payment.id, 0);
    completeDuePayments(database);
    // Requests are made 5 hours before the current time of day, so even one of today was paid 4
    // hours ago and not in the future.
    const paid_at = asked.created_at + HOUR;
    database.payments.change(payment.id, { paid_at, expected_payout_at: null });
    database.singlePayables.change(id, { updated_at: paid_at });
  }

  const concert = split('robin', 1, 'Concert tickets', 3850, ['robin', 'mila', 'noah', 'priya']);
  pay(concert, concert.shareOf('mila'), 'mila', 'Can’t wait!');
  const declined_at = concert.created_at + 2 * HOUR;
  // A declined share gets no payment; only its dates and message change, 2 hours after the
  // request.
  database.singlePayables.change(concert.shareOf('noah').id, {
    declined_at,
    updated_at: declined_at,
    payer_message: 'Sorry, I’m away that weekend',
  });

  const sushi = split('priya', 0, 'Sushi night', 2175, ['priya', 'robin', 'sofia']);
  pay(sushi, sushi.shareOf('sofia'), 'sofia');

  split('noah', 20, 'Bike lock', 1295, ['robin']);

  const gift = request('robin', 4, 'Gift for Emma', {
    amount: { fractional: null, currency: 'EUR' },
    variable_amount: true,
  });
  for (const [person, cents] of [
    ['lucas', 1500],
    ['sofia', 2000],
  ] as const) {
    // The gift has no fixed amount and no shares, so each giver first gets a payable with a chosen
    // amount, which is then paid.
    pay(gift, addSinglePayable(database, userOf(person), gift.id, euros(cents)), person);
  }
}
