/*
 * Stores a finished payment between two demo users together with the direct payable that it paid.
 * Both users must have been added before, because they are looked up by the id derived from their
 * email address.
 */
import type { Database } from '../store/database';
import { euros, makeDirectPayable, makePayment } from '../store/records';
import { DAY, now } from '../store/time';
import { idOf } from './idOf';
import { PEOPLE } from './people';

/** Robin has paid Mila outside their lists. */
export function addDirectPayment(database: Database) {
  const robin = database.users.get(idOf(PEOPLE.robin.email));
  const mila = database.users.get(idOf(PEOPLE.mila.email));
  // Fixed beforehand because the two records refer to each other: the payment names this id before
  // the payable is stored, and the payable then takes the stored payment's id.
  const id = idOf('direct payment');
  const amount = euros(3750);
  const time = now() - 4 * DAY;

  const payment = database.payments.put(
    makePayment({
      payable: { kind: 'direct_payable', id },
      state: 'paid',
      amount,
      payer: { user: { id: robin.id } },
      beneficiary_id: mila.id,
      paid_at: time,
      updated_at: time,
    }),
  );
  database.directPayables.put(
    makeDirectPayable(robin, mila, {
      id,
      state: 'paid',
      amount,
      description: 'Concert ticket',
      effective_payment: { payment: { id: payment.id } },
      created_at: time,
      updated_at: time,
    }),
  );
}
