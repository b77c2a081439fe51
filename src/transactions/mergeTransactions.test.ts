import { mapValues } from 'es-toolkit/object';
import type { GenericListTransaction } from '@/state/transactions/genericListTransaction';
import { fractionalOf } from '@/state/transactions/shares';
import { apply, equally, exact, inCurrency, load, total } from '@/testing/scaffolds';
import type { TransactionAction } from './editor/state/listTransactionReducer';
import { differences, mergeTransactions } from './mergeTransactions';

const describeAs = (payload: string): TransactionAction => ({ action: 'Description', payload });
const paidBy = (payload: string): TransactionAction => ({ action: 'Payer', payload });
const category = (categoryId: number, source: 'suggested' | 'user_defined'): TransactionAction => ({
  action: 'Category',
  payload: { categoryId, source },
});
const repeat = (payload: 'never' | 'monthly'): TransactionAction => ({
  action: 'SetRecurringFrequency',
  payload,
});

// A third of it can't be paid, so each new payer moves a cent.
const dinner = apply(load(), describeAs('Dinner'), total(1000), equally);

/** The transaction, with its shares as amounts. */
const summary = ({ shares, source_amount, ...transaction }: GenericListTransaction) => ({
  ...transaction,
  ...source_amount,
  shares: Object.values(shares).map(fractionalOf),
});

test('a share is unchanged when only the server adds fields to it', () => {
  const shares = mapValues(dinner.transaction.shares, (share) => ({
    ...share,
    meta: { ...share.meta, label: '1x' },
  }));
  expect(differences(dinner.transaction, { ...dinner.transaction, shares })).toEqual([]);
});

test.each<[string, TransactionAction[], TransactionAction[], object]>([
  [
    'my description and their amount',
    [describeAs('Supper')],
    [total(1200)],
    { name: 'Supper', fractional: 1200, shares: [400, 400, 400] },
  ],
  [
    'my payer and their amount',
    [paidBy('B')],
    [total(1200)],
    { payer_id: 'B', fractional: 1200, shares: [400, 400, 400] },
  ],
  [
    'my amount and their payer',
    [total(1200)],
    [paidBy('B')],
    { payer_id: 'B', fractional: 1200, shares: [400, 400, 400] },
  ],
  [
    'my amount with my split, though they have changed the split',
    [total(1200)],
    [exact('A', 0)],
    { fractional: 1200, shares: [400, 400, 400] },
  ],
  [
    'their split and currency, with their amount',
    [describeAs('Supper')],
    [exact('A', 400), exact('B', 300), exact('C', 300), inCurrency('USD')],
    { currency: 'USD', shares: [400, 300, 300] },
  ],
  [
    'the repetition that they have set, though I have confirmed mine',
    [repeat('never')],
    [repeat('monthly')],
    { recurring_task_attributes: expect.objectContaining({ frequency: 'monthly' }) },
  ],
  [
    'the category that they have picked, not the one that my description suggests',
    [describeAs('Supper'), category(1, 'suggested')],
    [category(2, 'user_defined')],
    { name: 'Supper', category_id: 2, category_source: 'user_defined' },
  ],
  [
    'the category that I have picked, though they have picked another',
    [category(1, 'user_defined')],
    [category(2, 'user_defined')],
    { category_id: 1 },
  ],
  [
    'the category that my description suggests, not the one that theirs does',
    [describeAs('Supper'), category(1, 'suggested')],
    [describeAs('Lunch'), category(2, 'suggested')],
    { name: 'Supper', category_id: 1 },
  ],
])('two changes of one transaction give %s', (_, mine, theirs, expected) => {
  const changedBy = (actions: TransactionAction[]) => apply(dinner, ...actions).transaction;
  const own = changedBy(mine);
  const changed = differences(dinner.transaction, own);
  const merged = mergeTransactions(own, changed, changedBy(theirs));
  expect(summary(merged)).toMatchObject(expected);
});
