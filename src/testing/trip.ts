import {
  euros,
  makeExpense,
  makeList,
  makeMember,
  makeMemberOf,
  makeUser,
  splitEqually,
} from '@server/store/records';

/** The records of a list in which Ben and Cleo each owe the user, Ana, 10.00 for a hotel. */
export function makeTrip() {
  const user = makeUser({ first_name: 'Ana' });
  const list = makeList({ id: 'trip', name: 'Trip' });
  const members = [
    makeMemberOf(list, user, { id: 'ana' }),
    makeMember({ list_id: list.id, id: 'ben', nickname: 'Ben' }),
    makeMember({ list_id: list.id, id: 'cleo', nickname: 'Cleo' }),
  ];
  return { user, lists: [list], members, expenses: [tripExpense('ana', 3000)] };
}

export const tripExpense = (payer: string, cents: number, sharers = ['ana', 'ben', 'cleo']) =>
  makeExpense({
    list_id: 'trip',
    name: 'Hotel',
    payed_by_id: payer,
    amount: euros(cents),
    shares: splitEqually(euros(cents), sharers),
  });
