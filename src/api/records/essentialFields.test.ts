import { euros, makeExpense, makeList, makeListPayment, splitEqually } from '@server/store/records';
import { type Shape, Unreadable } from '../shape';
import { expenseContainerShape, listPaymentContainerShape } from './listItems';
import { listContainerShape } from './lists';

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
