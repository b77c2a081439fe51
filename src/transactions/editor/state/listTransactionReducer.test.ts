import { pick } from 'es-toolkit/object';
import { ZelvantoError } from '@/api/errors';
import { fractionalOf } from '@/state/transactions/shares';
import {
  apply,
  byParts,
  byPercentages,
  equally,
  exact,
  inCurrency,
  load,
  makeInitial,
  part,
  total,
} from '@/testing/scaffolds';
import type { TransactionAction } from './listTransactionReducer';
import { type LoadedScaffold, sharesOf, TransactionMode } from './scaffold';
import type { CategorySource } from './transactionSteps';

const transfer: TransactionAction = { action: 'Type', payload: 'list_payment' };
const category = (categoryId: number, source: CategorySource): TransactionAction => ({
  action: 'Category',
  payload: { categoryId, source },
});

const follow = (memberIds: string, listCurrency = 'EUR'): TransactionAction => ({
  action: 'Init',
  payload: makeInitial(memberIds, listCurrency, listCurrency),
});

describe('a later Init', () => {
  test.each<[string, TransactionAction[], Record<string, number>]>([
    ['somebody new takes part in an equal split', [equally, follow('ABCD')], { D: 225 }],
    [
      'somebody new takes part in equal percentages',
      [byPercentages, equally, follow('ABCD')],
      { A: 225, D: 225 },
    ],
    [
      'somebody new does not take part in a split in which somebody got an exact amount',
      [equally, exact('C', 100), follow('ABCD')],
      { A: 400, D: 0 },
    ],
    [
      'somebody new does not take part in a split in which somebody got another part',
      [equally, part('A'), follow('ABCD')],
      { A: 450, D: 0 },
    ],
    [
      'the others share the part of somebody who left',
      [part('A'), part('B'), follow('AC')],
      { A: 900 },
    ],
  ])('%s', (_, actions, amounts) => {
    const { shares } = apply(load(), total(900), ...actions).transaction;
    for (const [id, amount] of Object.entries(amounts))
      expect(fractionalOf(shares[id])).toBe(amount);
  });

  test.each<[string, TransactionAction, object]>([
    [
      'takes over amounts and the way of splitting when only the description was changed',
      { action: 'Description', payload: 'Supper' },
      {
        sourceCurrency: { iso_code: 'JPY' },
        mode: TransactionMode.Percentage,
        transaction: { name: 'Supper', source_amount: { fractional: 500, currency: 'JPY' } },
      },
    ],
    [
      'takes over a description, but no amounts when one was typed',
      total(700),
      {
        sourceCurrency: { iso_code: 'EUR' },
        mode: TransactionMode.Shares,
        transaction: { name: 'Lunch', source_amount: { fractional: 700, currency: 'EUR' } },
      },
    ],
  ])('%s', (_, change, expected) => {
    const initOf = (state: LoadedScaffold) => ({
      ...pick(state, ['transaction', 'members', 'sourceCurrency', 'targetCurrency']),
      stored: state.transaction,
    });
    const before = initOf(apply(load(), total(900), equally));
    const lunch = [total(500), byPercentages, { action: 'Description', payload: 'Lunch' }] as const;
    const newest = initOf(apply(load(before), inCurrency('JPY'), ...lunch));
    const state = apply(load(before), change, { action: 'Init', payload: newest });
    expect(state).toMatchObject(expected);
    // A further correction is compared with the one that has been taken over.
    expect(state.stored).toBe(newest.transaction);
  });

  test('loads the stored transaction again until something is changed', () => {
    const changed = makeInitial();
    changed.transaction = { ...changed.transaction, name: 'Lunch' };
    const init = { action: 'Init', payload: changed } as const;
    expect(apply(load(), init).transaction.name).toBe('Lunch');
    expect(apply(load(), total(900), init).transaction.name).toBe('');
  });

  test('a queued expense is divided again without somebody who has left', () => {
    const { transaction } = apply(load(), total(900), equally);
    const shares = apply(load({ ...makeInitial('AB'), transaction })).transaction.shares;
    expect(Object.values(shares).map(fractionalOf)).toEqual([450, 450]);
  });

  test('follows the list’s currency, but not with amounts that are entered', () => {
    const untouched = apply(load(), follow('ABC', 'JPY'));
    expect(untouched.sourceCurrency.iso_code).toBe('JPY');

    const typed = apply(load(), total(900), follow('ABC', 'JPY'));
    expect(typed).toMatchObject({
      sourceCurrency: { iso_code: 'EUR' },
      targetCurrency: { iso_code: 'JPY' },
    });
  });

  test('keeps what was typed and follows the members, also during a money transfer', () => {
    const typed = apply(load(), total(900), equally, transfer);
    const state = apply(typed, { action: 'Init', payload: makeInitial('AXC', 'USD') });

    expect(state.transaction.source_amount).toEqual({ fractional: 900, currency: 'EUR' });
    expect(sharesOf(state).map((share) => [share.id, fractionalOf(share)])).toEqual([
      ['A', 300],
      ['X', 0],
      ['C', 300],
    ]);
  });

  test('keeps a switch from stored percentages to parts', () => {
    const { transaction } = apply(load(), total(900), byPercentages, equally);
    const stored = load({ ...makeInitial(), transaction });
    expect(stored.mode).toBe(TransactionMode.Percentage);

    const payload = { ...makeInitial('ABCD'), transaction };
    expect(apply(stored, byParts, { action: 'Init', payload }).mode).toBe(TransactionMode.Shares);
  });

  test('loads the stored transaction again once it was saved', () => {
    const stored = { action: 'Init', payload: makeInitial() } as const;
    const { transaction } = apply(load(), total(900), { action: 'Saved' }, stored);
    expect(transaction.source_amount).toBeUndefined();
  });

  test('starts afresh for another transaction', () => {
    const initial = makeInitial();
    const payload = { ...initial, transaction: { ...initial.transaction, id: 'lunch' } };
    const { transaction } = apply(load(), total(900), { action: 'Init', payload });
    expect([transaction.id, transaction.source_amount]).toEqual(['lunch', undefined]);
  });
});

test('another currency keeps the number and drops the stored rate', () => {
  const initial = makeInitial();
  const stored = load({ ...initial, transaction: { ...initial.transaction, exchange_rate: 1 } });
  const { transaction } = apply(stored, exact('B', 1250), inCurrency('JPY'));

  const source_amount = { fractional: 13, currency: 'JPY' };
  expect(transaction).toMatchObject({
    source_amount,
    exchange_rate: 0,
    shares: { B: { source_amount } },
  });
});

test.each<[string, TransactionAction[], string[]]>([
  ['the receiver as payer swaps them', [transfer, { action: 'Payer', payload: 'B' }], ['B', 'A']],
  [
    'the payer as receiver swaps them',
    [transfer, { action: 'Receiver', payload: 'A' }],
    ['B', 'A'],
  ],
  [
    'a payer chosen before is not the receiver',
    [{ action: 'Payer', payload: 'B' }, transfer],
    ['B', 'A'],
  ],
])('in a money transfer, %s', (_, actions, expected) => {
  const { payer_id, receiver_id } = apply(load(), ...actions).transaction;
  expect([payer_id, receiver_id]).toEqual(expected);
});

test('a money transfer leaves the shares alone, for a switch back', () => {
  const state = apply(load(), total(900), equally, transfer, part('A'), total(600), {
    action: 'Type',
    payload: 'income',
  });
  expect(sharesOf(state).map(fractionalOf)).toEqual([200, 200, 200]);
});

test.each<[string, TransactionAction[], number, CategorySource]>([
  ['the default follows the type', [transfer], 60000800, 'auto'],
  ['a suggestion survives the type', [category(1, 'suggested'), transfer], 1, 'suggested'],
  [
    'a pick beats a suggestion',
    [category(1, 'user_defined'), category(2, 'suggested')],
    1,
    'user_defined',
  ],
  [
    'picking the suggested one makes it a pick',
    [category(1, 'suggested'), category(1, 'user_defined'), category(2, 'suggested')],
    1,
    'user_defined',
  ],
])('category: %s', (_, actions, category_id, category_source) => {
  expect(apply(load(), ...actions).transaction).toMatchObject({ category_id, category_source });
});

test.each([
  [{ name: ['Name'], amount: ['Amount'] }, { description: 'Name' }],
  [{ source_amount: ['Amount'], shares: ['Shares'] }, { amount: 'Amount' }],
  [{ shares: ['Shares'] }, { shares: 'Shares' }],
  [{ base: ['Other'] }, { participants: 'Refused' }],
])('the server errors %j show as %j until the next change', (errors, shown) => {
  const payload = new ZelvantoError(400, 'Refused', errors);
  const state = apply(load(), total(900), { action: 'ZelvantoError', payload });

  expect(apply(state, total(900), byPercentages).errors).toEqual(shown);
  expect(apply(state, total(901)).errors).toEqual({});
});
