import { apiCalls } from '@/api/apiCalls';
import { apiClient } from '@/api/apiClient';
import { listSettlementShape } from '@/api/records/balances';
import type { ExpenseAttributes, ListPaymentRequestBody } from '@/api/records/listItemBodies';
import { startApp } from '@/testing/startApp';
import { euros, makeList, makeMember, makeMemberOf, makeUser } from '../store/records';

const user = makeUser();
const list = makeList();
const ana = makeMemberOf(list, user);
const ben = makeMember({ list_id: list.id, nickname: 'Ben' });
const chris = makeMember({ list_id: list.id, nickname: 'Chris' });
const start = () => startApp({ user, lists: [list], members: [ana, ben, chris] });

const share = ({ id }: { id: string }, fractional: number, currency = 'EUR') => ({
  id,
  member_id: id,
  meta: { type: 'factor' as const, multiplier: 1 },
  amount: euros(fractional),
  source_amount: { fractional, currency },
});

const dinner = (fields: Partial<ExpenseAttributes> = {}): { expense: ExpenseAttributes } => ({
  expense: {
    id: 'dinner',
    name: 'Dinner',
    payed_by_id: ana.id,
    payed_on: '2024-05-03',
    source_amount: euros(1000),
    amount: euros(1000),
    exchange_rate: 1,
    shares_attributes: [share(ana, 333), share(ben, 333), share(chris, 334)],
    ...fields,
  },
});

const transfer = (state?: 'marked'): ListPaymentRequestBody => ({
  list_payment: {
    id: 'transfer',
    name: 'Money transfer',
    state,
    payer_id: chris.id,
    beneficiary_id: ben.id,
    payed_on: '2024-05-03',
    source_amount: euros(334),
    amount: euros(334),
    exchange_rate: 1,
  },
});

async function balances() {
  const { balance } = await apiCalls.getListBalanceApi(list.id);
  return [ana, ben, chris].map(
    ({ id }) =>
      balance.member_totals.find(({ member_total }) => member_total.member.id === id)?.member_total
        .balance_total.fractional,
  );
}

test('balances are updated when a transaction is created, edited or deleted', async () => {
  await start();
  await apiCalls.createListExpenseApi(list.id, dinner());
  expect(await balances()).toEqual([667, -333, -334]);

  const { id, shares_attributes: shares, ...fields } = dinner({ payed_by_id: ben.id }).expense;
  await apiCalls.updateListExpenseApi(id, { expense: { ...fields, id, shares } });
  expect(await balances()).toEqual([-333, 667, -334]);

  await apiCalls.createListPaymentListItemContainerApi(list.id, transfer('marked'));
  expect(await balances()).toEqual([-333, 333, 0]);

  await apiCalls.deleteExpenseListItemContainerApi(id);
  expect(await balances()).toEqual([0, -334, 334]);
});

test('the shares of a foreign-currency expense add up to the converted amount', async () => {
  await start();
  const { expense } = await apiCalls.createListExpenseApi(
    list.id,
    dinner({
      source_amount: { fractional: 1000, currency: 'USD' },
      amount: euros(907),
      exchange_rate: 0.907,
      shares_attributes: [share(ana, 333, 'USD'), share(ben, 333, 'USD'), share(chris, 334, 'USD')],
    }),
  );
  expect(expense.shares.map(({ share: { amount } }) => amount)).toEqual([302, 302, 303].map(euros));
});

test.each([
  ['shares that add up to one cent less', { shares_attributes: [share(ana, 999)] }, 'amount'],
  [
    'a zero source amount in a foreign currency',
    { source_amount: { fractional: 0, currency: 'USD' }, shares_attributes: [] },
    'amount',
  ],
  ['a payer who is not a member', { payed_by_id: 'somebody' }, 'base'],
  [
    "an amount that is not in the list's currency",
    { amount: { fractional: 1000, currency: 'USD' } },
    'amount',
  ],
  ['no date', { payed_on: undefined }, 'payed_on'],
])('an expense with %s is rejected', async (_, fields, field) => {
  const { server } = await start();
  const creation = apiCalls.createListExpenseApi(list.id, dinner(fields));
  await expect(creation).rejects.toMatchObject({ errors: { [field]: [expect.any(String)] } });
  expect(server.expenses.size).toBe(0);
});

test('a transaction that is sent twice is stored once', async () => {
  const { server } = await start();
  await apiCalls.createListExpenseApi(list.id, dinner());
  const again = apiCalls.createListExpenseApi(list.id, dinner());
  await expect(again).rejects.toMatchObject({ errors: { id: [expect.any(String)] } });
  expect(server.expenses.size).toBe(1);
});

test('settling creates commitments for exactly what is owed and zeroes all balances', async () => {
  await start();
  await apiCalls.createListExpenseApi(list.id, dinner());
  const answer = await apiClient.post(`/lists/${list.id}/settles`);
  const { settle } = answer.read(listSettlementShape);
  const owed = settle.commitments.map(({ commitment: { payer, beneficiary, amount } }) => [
    payer.member_instance.nickname,
    beneficiary.member_instance.member_id,
    amount.fractional,
  ]);
  expect(owed).toEqual([
    ['Chris', ana.id, 334],
    ['Ben', ana.id, 333],
  ]);
  expect(await balances()).toEqual([0, 0, 0]);
  await expect(apiCalls.deleteExpenseListItemContainerApi('dinner')).rejects.toThrow();
});

test('a list can be settled when a removed member has an unpaid transfer', async () => {
  await start();
  await apiCalls.createListPaymentListItemContainerApi(list.id, transfer());
  await apiCalls.deleteListMemberApi(chris.id);
  const shares_attributes = [share(ana, 500), share(ben, 500)];
  await apiCalls.createListExpenseApi(list.id, dinner({ shares_attributes }));
  await apiClient.post(`/lists/${list.id}/settles`);
  expect(await balances()).toEqual([0, 0, undefined]);
});
