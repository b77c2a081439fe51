import { range } from 'es-toolkit/math';
import { addPerson } from '../../server/accounts/accounts';
import { hashPassword } from '../../server/accounts/passwordHash';
import { type Database, fill } from '../../server/store/database';
import {
  euros,
  makeExpense,
  makeList,
  makeMember,
  makeMemberOf,
  makeUser,
  splitEqually,
} from '../../server/store/records';

const MEMBERS_PER_LIST = 10;

const permissions = { read: true, update: true, delete: true };

/** Spreads the items over half a year, so that a list has many day headings. */
const dayOf = (index: number) =>
  new Date(Date.UTC(2024, 0, 1 + (index % 182))).toISOString().slice(0, 10);

/** One list of ten members for each item count, named "List 0", "List 1" … from the top. */
export const makeLists = (itemCounts: number[]) =>
  itemCounts.map((count, place) => {
    const list = makeList({ name: `List ${place}`, modified_at: 1_714_737_600 - place });
    const members = range(MEMBERS_PER_LIST).map(() => makeMember({ list_id: list.id }));
    const payers = members.slice(0, 4).map(({ id }) => id);
    return {
      list: { list, permissions },
      members: members.map((member) => ({ member })),
      items: range(count).map((index) => ({
        expense: makeExpense({
          list_id: list.id,
          list_name: list.name,
          payed_by_id: payers[index % payers.length],
          payed_on: dayOf(index),
          amount: euros(1234 + index),
          shares: splitEqually(euros(1234 + index), payers),
        }),
        permissions,
      })),
    };
  });

export type Lists = ReturnType<typeof makeLists>;

/** Puts the lists on the server, with a new user as their first member. Returns the sign-in. */
export async function addHeavyUser(database: Database, lists: Lists) {
  const password = 'sharing-a-lot';
  const user = addPerson(database, makeUser(), await hashPassword(password));
  for (const { list, members, items } of lists) {
    const [own] = members;
    if (own) own.member = makeMemberOf(list.list, user, { id: own.member.id });
    fill(database, {
      lists: [list.list],
      members: members.map(({ member }) => member),
      expenses: items.map(({ expense }) => expense),
    });
  }
  return { email: user.email, password };
}
