import { translate as t } from '@/localisation/i18n';
import { createFormat } from '@/money/format/useFormat';
import {
  apply,
  byPercentages,
  equally,
  exact,
  inCurrency,
  load,
  makeInitial,
  percent,
  total,
} from '@/testing/scaffolds';
import { transactionFromScaffold } from '../../transactionFromScaffold';
import type { TransactionAction } from '../state/listTransactionReducer';
import type { LoadedScaffold, TransactionErrors } from '../state/scaffold';
import { validateTransaction } from './validateTransaction';

const validate = (scaffold: LoadedScaffold, kind: 'create' | 'edit' = 'create') =>
  validateTransaction({ t, formatAmount: createFormat('en', t).formatAmount }, kind, scaffold);

const dinner = apply(load(), { action: 'Description', payload: 'Dinner' });
const transfer: TransactionAction = { action: 'Type', payload: 'list_payment' };
const thirds = [total(300_000), byPercentages, ...[...'ABC'].map((id) => exact(id, 100_000))];

test.each<[string, TransactionAction[], TransactionErrors | undefined]>([
  ['no amount', [equally], { amount: 'Please enter an amount' }],
  ['the largest amount', [total(100_000_000), equally], undefined],
  [
    'a cent more',
    [total(100_000_001), equally],
    { amount: 'The amount must be less than or equal to €1,000,000.00' },
  ],
  ['as much in rupiah', [inCurrency('IDR'), total(100_000_001), equally], undefined],
  [
    'less than the smallest coin',
    [inCurrency('CHF'), total(3), equally],
    { amount: 'The amount must be more than or equal to CHF\u00a00.05' },
  ],
  ['a negative expense', [total(-500)], { amount: "An expense can't have a negative amount" }],
  [
    'a negative income',
    [{ action: 'Type', payload: 'income' }, total(-500)],
    { amount: "An income can't have a negative amount" },
  ],
  ['a negative transfer', [transfer, total(-500)], undefined],
  [
    'a transfer below the limit',
    [transfer, total(-100_000_001)],
    { amount: 'The amount must be more than or equal to -€1,000,000.00' },
  ],
  [
    'shares that miss a cent',
    [total(1000), exact('A', 999)],
    { amount: 'The amount does not match the sum of the individual shares: €9.99' },
  ],
  [
    'a typed share above the total, which leaves the others less than nothing',
    [total(6000), equally, exact('B', 25_000)],
    { amount: 'The amount does not match the sum of the individual shares: €250.00' },
  ],
  [
    'a total lowered below a typed share',
    [total(6000), equally, exact('B', 2500), total(2000)],
    { amount: 'The amount does not match the sum of the individual shares: €25.00' },
  ],
  ['a typed credit', [total(6000), equally, exact('B', 8000), exact('C', -3000)], undefined],
  [
    '99.99%, even if the amounts add up',
    [total(1000), byPercentages, percent('A', 0.5), percent('B', 0.4999)],
    { shares: 'The total percentage of participants must be 100%.' },
  ],
  ['exact thirds among percentages', thirds, undefined],
])('%s', (_, actions, errors) => {
  expect(validate(apply(dinner, ...actions))).toEqual(errors);
});

test('only a stored money transfer needs no description', () => {
  const required = { description: 'Please enter a description' };
  const expense = apply(load(), total(100), equally);
  expect(validate(expense, 'edit')).toEqual(required);
  expect(validate(apply(expense, transfer), 'create')).toEqual(required);
  expect(validate(apply(expense, transfer), 'edit')).toBeUndefined();
});

test('an expense that was stored with a negative amount may keep one', () => {
  const { transaction } = apply(dinner, total(-500), equally);
  expect(validate(apply(load({ ...makeInitial(), transaction }), total(-600)))).toBeUndefined();
});

test('exact thirds, which are stored as 33.33% each, can be saved again', () => {
  const saved = apply(dinner, ...thirds);
  const request = transactionFromScaffold(saved, 1);
  const sent = 'shares_attributes' in request ? request.shares_attributes : [];
  expect(sent.map(({ share }) => share.meta)).toEqual(
    Array(3).fill({ type: 'percent', multiplier: 0.3333 }),
  );

  const shares = Object.fromEntries(sent.map(({ share }) => [share.id, share]));
  const stored = load({ ...makeInitial(), transaction: { ...saved.transaction, shares } });
  expect(validate(stored, 'edit')).toBeUndefined();
});
