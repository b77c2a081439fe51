import { euros, makeExpense, makeList, makeMember, splitEqually } from '../../server/store/records';

const LISTS = 200;
const MEMBERS_PER_LIST = 10;
const ITEMS_OF_LONGEST_LIST = 5000;
const ITEMS = 20_000;

const permissions = { read: true, update: true, delete: true };

const range = (length: number) => Array.from({ length }, (_, index) => index);

/** Spreads the items over half a year, so that a list has many day headings. */
const dayOf = (index: number) =>
  new Date(Date.UTC(2024, 0, 1 + (index % 182))).toISOString().slice(0, 10);

/** 200 lists with 2,000 members and 20,000 transactions, 5,000 of them in the first list. */
export const heavyUser = range(LISTS).map((place) => {
  const list = makeList({ name: `List ${place}`, modified_at: 1_714_737_600 - place });
  const members = range(MEMBERS_PER_LIST).map(() => makeMember({ list_id: list.id }));
  const payers = members.slice(0, 4).map(({ id }) => id);
  const count =
    place === 0 ? ITEMS_OF_LONGEST_LIST : Math.round((ITEMS - ITEMS_OF_LONGEST_LIST) / (LISTS - 1));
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

export type HeavyUser = typeof heavyUser;
