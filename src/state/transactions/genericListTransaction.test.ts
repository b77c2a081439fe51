import { makeExpense, makeListPayment } from '@server/store/records';
import { toGenericListTransaction } from './genericListTransaction';

test.each([
  ['an expense', { expense: makeExpense({ exchange_rate: '1.25' }) }, 999999999],
  ['a money transfer', { list_payment: makeListPayment({ exchange_rate: '1.25' }) }, 60000800],
])('%s without a category gets the default category', (_, item, category_id) => {
  expect(toGenericListTransaction({ ...item, permissions: {} })).toMatchObject({
    category_id,
    category_source: 'auto',
    exchange_rate: 1.25,
  });
});
