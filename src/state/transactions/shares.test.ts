import {
  euros,
  makeExpense,
  makeIncome,
  makeListPayment,
  makeMember,
  splitEqually,
} from '@server/store/records';
import type { ShareContainer } from '@/api/records/listItems';
import {
  getYourShareFractional,
  toGenericListShares,
  transformGenericListSharesToShareContainers,
} from './shares';

const ana = { member: makeMember({ id: 'ana-in-trip', list_id: 'trip', user_id: 'ana' }) };
const ben = { member: makeMember({ id: 'ben-in-trip', list_id: 'trip', user_id: 'ben' }) };

const amount = euros(3000);
const shares = splitEqually(amount, ['ana-in-trip', 'ben-in-trip', 'eve-in-trip']);
const others = splitEqually(amount, ['ben-in-trip', 'eve-in-trip']);

test.each([
  ['an expense paid by the user', { expense: makeExpense({ amount, shares }) }, ana, ben, 2000],
  ['an expense paid for the user', { expense: makeExpense({ amount, shares }) }, ben, ana, -1000],
  [
    'an expense paid for others',
    { expense: makeExpense({ amount, shares: others }) },
    ana,
    ben,
    3000,
  ],
  [
    'an expense that does not involve the user',
    { expense: makeExpense({ amount, shares: others }) },
    ben,
    ana,
    null,
  ],
  ['an income the user received', { income: makeIncome({ amount, shares }) }, ana, ben, -2000],
  ['an income others received', { income: makeIncome({ amount, shares }) }, ben, ana, 1000],
  ['a transfer from the user', { list_payment: makeListPayment({ amount }) }, ana, ben, 3000],
  ['a transfer to the user', { list_payment: makeListPayment({ amount }) }, ben, ana, -3000],
  ['a transfer between others', { list_payment: makeListPayment({ amount }) }, ben, ben, null],
])("the effect of %s on the user's balance", (_, container, payer, beneficiary, expected) => {
  const share = getYourShareFractional('ana', container, ana, payer, beneficiary);
  expect(share).toEqual(expected && euros(expected));
});

test('a share that names a member instance is still keyed by its member id', () => {
  const [{ share }] = splitEqually(amount, ['ana-in-trip']) as [ShareContainer];
  const settled = { share: { ...share, member_instance_id: 'ana-then' } };
  expect(Object.keys(toGenericListShares([settled]))).toEqual(['ana-in-trip']);
});

test.each([
  ['exact', 0.25, 'percent'],
  ['exact', 0, 'exact'],
  ['factor', 2, 'factor'],
] as const)('a share that is %s with multiplier %s is sent as %s', (type, multiplier, expected) => {
  const meta = { type, multiplier };
  const share = { id: 'ana', meta, source_amount: amount };
  const [container] = transformGenericListSharesToShareContainers({ ana: share }, () => amount);
  expect(container?.share.meta).toEqual({ type: expected, multiplier });
});
