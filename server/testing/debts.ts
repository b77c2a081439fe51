import type { User } from '@/api/records/users';
import { requestPayment } from '../payables/paymentRequests';
import { settleList } from '../settlement/settleList';
import { emptyDatabase, fill, type Records } from '../store/database';
import {
  euros,
  makeBankAccount,
  makeExpense,
  makeList,
  makeListPayment,
  makeMemberOf,
  splitEqually,
} from '../store/records';

/**
 * The records of the list "Trip", where the payer owes the beneficiary a commitment of €25 and has
 * been asked for €12 for "Taxi". Only the beneficiary has a bank account.
 */
export function makeDebts(payer: User, beneficiary: User) {
  const list = makeList({ name: 'Trip' });
  const from = makeMemberOf(list, payer);
  const to = makeMemberOf(list, beneficiary);
  const hotel = makeExpense({
    list_id: list.id,
    amount: euros(5000),
    payed_by_id: to.id,
    shares: splitEqually(euros(5000), [from.id, to.id]),
  });
  const database = emptyDatabase();
  fill(database, {
    users: [payer, beneficiary],
    financialAccounts: [makeBankAccount(beneficiary)],
    lists: [list],
    members: [from, to],
    expenses: [hotel],
  });
  const settle = settleList(database, list.id);
  const taxi = database.listPayments.put(
    makeListPayment({
      list_id: list.id,
      name: 'Taxi',
      amount: euros(1200),
      payer_id: from.id,
      beneficiary_id: to.id,
      state: 'unpaid',
      marked_as_paid_at: null,
    }),
  );
  const request = requestPayment(database, { list_payment: { id: taxi.id } });

  const commitmentId = database.commitments.where()[0]?.id ?? '';
  return {
    records: JSON.parse(JSON.stringify(database)) as Records,
    commitment: { listId: list.id, settleId: settle.id, commitmentId },
    listPaymentId: taxi.id,
    paymentRequestId: request.id,
  };
}
