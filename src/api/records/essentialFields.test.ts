import {
  euros,
  makeExpense,
  makeList,
  makeListPayment,
  makeMember,
  splitEqually,
} from '@server/store/records';
import { requestWith } from '@/testing/payables';
import { type Shape, Unreadable } from '../shape';
import type { Amount } from './amount';
import {
  expenseContainerShape,
  listItemContainerShape,
  listPaymentContainerShape,
} from './listItems';
import { listContainerShape } from './lists';
import { payableContainerShape } from './payables';

const item = { list_id: 'trip', amount: euros(1000) };
const transfer = makeListPayment({ ...item, payer_id: 'ana', beneficiary_id: 'ben' });
const shares = splitEqually(item.amount, ['ana', 'ben']);
const expense = makeExpense({ ...item, payed_by_id: 'ana', shares });
const converted = { ...expense, source_amount: { fractional: 1090, currency: 'USD' } };
const withoutSourceAmounts = shares.map(({ share }) => ({
  share: { ...share, source_amount: null },
}));

test.each<[string, Shape<unknown>, string, object, object]>([
  [
    'a money transfer without a state',
    listPaymentContainerShape,
    'list_payment',
    transfer,
    { state: null },
  ],
  ['an expense without a status', expenseContainerShape, 'expense', expense, { status: null }],
  [
    'a converted expense whose shares lack their source amount',
    expenseContainerShape,
    'expense',
    converted,
    { shares: withoutSourceAmounts },
  ],
  ['a list whose currency is no text', listContainerShape, 'list', makeList(), { currency: 978 }],
])('%s is unreadable', (_, shape, name, sound, odd) => {
  expect(shape({ [name]: sound })).not.toBeInstanceOf(Unreadable);
  expect(shape({ [name]: { ...sound, ...odd } })).toBeInstanceOf(Unreadable);
});

test.each<[string, Shape<unknown>, string, { amount: Amount }]>([
  ['an expense', listItemContainerShape, 'expense', expense],
  ['a money transfer', listItemContainerShape, 'list_payment', transfer],
  ['a payment request', payableContainerShape, 'payment_request', requestWith().payment_request],
])('%s that was not converted needs no source amount', (_, shape, name, sound) => {
  const plain = { ...sound, source_amount: undefined, exchange_rate: undefined };
  expect(shape({ [name]: plain })).toMatchObject({
    [name]: { source_amount: sound.amount, exchange_rate: '1' },
  });
});

test('the exchange rate of an expense is text, also if the server sends a number', () => {
  expect(expenseContainerShape({ expense: { ...expense, exchange_rate: 2.112 } })).toMatchObject({
    expense: { exchange_rate: '2.112' },
  });
});

test('a settled share takes its member from the snapshot when it names none itself', () => {
  const [first, second] = shares.map(({ share }) => share);
  const { id, nickname, avatar } = makeMember();
  const member_instance = { id, member_id: 'ana', nickname, avatar };
  const settled = {
    ...expense,
    shares: [{ share: { ...first, member_id: null, member_instance } }],
  };
  expect(expenseContainerShape({ expense: settled })).toMatchObject({
    expense: { shares: [{ share: { member_id: 'ana' } }] },
  });

  const nameless = { ...expense, shares: [{ share: { ...second, member_id: null } }] };
  expect(expenseContainerShape({ expense: nameless })).toBeInstanceOf(Unreadable);
});
