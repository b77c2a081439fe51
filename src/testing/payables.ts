import { commitmentView } from '@server/payables/commitments';
import { paymentRequestView } from '@server/payables/paymentRequests';
import { emptyDatabase, fill } from '@server/store/database';
import { makeUser } from '@server/store/records';
import { makeDebts } from '@server/testing/debts';
import type { Commitment, PaymentRequest } from '@/api/records/payables';

// Payables between the users "ben" (the payer) and "noor", for tests of plain functions.

const ben = makeUser({ id: 'ben', first_name: 'Ben' });
const debts = makeDebts(ben, makeUser({ id: 'noor', first_name: 'Noor' }));
const database = emptyDatabase();
fill(database, debts.records);

export function commitmentWith(fields: Partial<Commitment> = {}) {
  const row = database.commitments.get(debts.commitment.commitmentId);
  return { commitment: { ...commitmentView(database, ben)(row).commitment, ...fields } };
}

/** By default for a money transfer. */
export function requestWith(fields: Partial<PaymentRequest> = {}) {
  const row = database.paymentRequests.get(debts.paymentRequestId);
  return {
    payment_request: { ...paymentRequestView(database, row, '').payment_request, ...fields },
  };
}
