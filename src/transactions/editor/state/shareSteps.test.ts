import { identity } from 'es-toolkit/function';
import { range, sum } from 'es-toolkit/math';
import { random } from '@/platform/device/random';
import {
  fractionalOf,
  toGenericListShares,
  transformGenericListSharesToShareContainers,
} from '@/state/transactions/shares';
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
  percent,
  total,
} from '@/testing/scaffolds';
import type { TransactionAction } from './listTransactionReducer';
import { remainingAmount } from './remainder';
import { type LoadedScaffold, shareCount, sharesOf } from './scaffold';

const amountsOf = (state: LoadedScaffold) => sharesOf(state).map(fractionalOf);
const multipliersOf = (state: LoadedScaffold) => sharesOf(state).map(({ meta }) => meta.multiplier);

const minus = (payload: string): TransactionAction => ({ action: 'DecrementShare', payload });
const percentages = (...fractions: number[]) => [
  byPercentages,
  ...fractions.map((fraction, index) => percent('ABC'.charAt(index), fraction)),
];
const group = (share_type: 'factor' | 'percent', multipliers: Record<string, number>) =>
  ({
    action: 'SplitTemplate',
    payload: {
      id: 'group',
      list_id: 'trip',
      name: 'Group',
      share_type,
      shares: Object.entries(multipliers).map(([member_id, multiplier]) => ({
        share: { member_id, meta: { type: share_type, multiplier } },
      })),
    },
  }) satisfies TransactionAction;

test.each<[string, TransactionAction[], number[]]>([
  ['an excess unit comes off the payer', [total(1001), equally], [333, 334, 334]],
  ['a negative total rounds against the payer', [total(-1000), equally], [-334, -333, -333]],
  [
    'pesos are divided without the decimals that they hide',
    [inCurrency('COP'), total(5_000_000), equally],
    [1_666_600, 1_666_700, 1_666_700],
  ],
  [
    'percentages of pesos give whole ones too',
    [inCurrency('COP'), total(5_000_100), ...percentages(0.3333, 0.3333, 0.3334)],
    [1_666_500, 1_666_500, 1_667_100],
  ],
  [
    'exact amounts of pesos come first too',
    [inCurrency('COP'), total(5_000_000), equally, exact('C', 1_000_000)],
    [2_000_000, 2_000_000, 1_000_000],
  ],
  [
    'pesos with hidden decimals are divided with them',
    [inCurrency('COP'), total(5_000_001), equally],
    [1_666_667, 1_666_667, 1_666_667],
  ],
  ['parts are weights', [total(1000), part('A'), part('A'), part('B')], [667, 333, 0]],
  ['exact amounts come first', [total(1000), equally, exact('C', 100)], [450, 450, 100]],
  ['parts wait for a total', [equally, exact('C', 100)], [0, 0, 100]],
  ['percentages wait for a total', [...percentages(0.5, 0.5), exact('C', 100)], [0, 0, 100]],
  ['an emptied field is no amount', [total(1000), equally, exact('C')], [500, 500, 0]],
  ['the last part leaves the split', [total(1000), equally, minus('B'), minus('B')], [500, 0, 500]],
  [
    'the largest percentage gets the leftover',
    [total(1000), ...percentages(0.3333, 0.3333, 0.3334)],
    [333, 333, 334],
  ],
  ['less than 100% is not filled up', [total(1000), ...percentages(0.5, 0.3)], [500, 300, 0]],
  [
    'parts cover what the percentages left open',
    [total(1000), ...percentages(0.25, 0.25), byParts],
    [500, 500, 0],
  ],
  [
    'an exact amount counts as its percentage',
    [total(2001), ...percentages(0.375, 0.3751), exact('C', 500)],
    [750, 751, 500],
  ],
  ['0% leaves the split', [total(1000), ...percentages(0.5, 0.5), percent('B', 0)], [500, 0, 0]],
  [
    'a group replaces the split and skips strangers',
    [total(900), exact('A', 100), group('factor', { B: 2, C: 1, X: 5 })],
    [0, 600, 300],
  ],
  [
    'a member with 0 parts gets no leftover',
    [total(1001), group('factor', { A: 0, B: 1, C: 1 }), { action: 'Payer', payload: 'C' }],
    [0, 501, 500],
  ],
  ['a group of percentages', [total(1000), group('percent', { A: 0.25, C: 0.75 })], [250, 0, 750]],
])('%s', (_, actions, amounts) => {
  expect(amountsOf(apply(load(), ...actions))).toEqual(amounts);
});

test('a leftover unit goes to a random member, but not to the payer', () => {
  const outcomes = range(60).map(() => String(amountsOf(apply(load(), total(1000), equally))));
  expect(new Set(outcomes)).toEqual(new Set(['333,334,333', '333,333,334']));
});

test('exact amounts make the total until a total is typed', () => {
  const summed = apply(load(), exact('A', 1200), exact('B', 800));
  expect(fractionalOf(summed.transaction)).toBe(2000);
  expect(fractionalOf(apply(summed, total(2500), exact('C', 1)).transaction)).toBe(2500);
});

describe('a stored transaction', () => {
  /** As the editor loads it: the server returns exact amounts among percentages as percentages. */
  function loadStored(...actions: TransactionAction[]) {
    const { transaction } = apply(load(), ...actions);
    const shares = transformGenericListSharesToShareContainers(transaction.shares, identity);
    return load({
      ...makeInitial(),
      transaction: { ...transaction, shares: toGenericListShares(shares) },
    });
  }

  test('keeps its total when its split is typed again', () => {
    const state = apply(loadStored(total(3000), equally), { action: 'Reset', payload: 0 });
    expect(fractionalOf(apply(state, exact('A', 1000)).transaction)).toBe(3000);
  });

  test('keeps exact amounts among percentages when the payer or the currency changes', () => {
    const amounts = [100_000, 100_000, 100_000];
    const typed = amounts.map((amount, index) => exact('ABC'.charAt(index), amount));
    const stored = loadStored(byPercentages, total(300_000), ...typed);
    expect(amountsOf(apply(stored, { action: 'Payer', payload: 'B' }))).toEqual(amounts);
    const thousand = 1_000_000; // a dinar has 1000 minor units
    expect(amountsOf(apply(stored, inCurrency('KWD')))).toEqual([thousand, thousand, thousand]);
  });
});

test.each<[string, TransactionAction[], number[]]>([
  ['parts', [equally], [250, 250, 250, 250]],
  ['percentages', [byPercentages, equally], [250, 250, 250, 250]],
  ['exact amounts', [exact('A', 7), exact('B', 3)], [700, 300, 0, 0]],
])('10 yen split by %s become 10 euros with the same split', (_, split, amounts) => {
  const yen = apply(load(makeInitial('ABCD', 'JPY')), total(10), ...split);
  const euros = apply(yen, inCurrency('EUR'));
  expect(fractionalOf(euros.transaction)).toBe(1000);
  expect(amountsOf(euros)).toEqual(amounts);
});

test('a typed share above the total exceeds it, although the others make up for it', () => {
  const state = apply(load(), total(6000), equally, exact('B', 25_000));
  expect(remainingAmount(state)).toBe(-19_000);
});

test('negative exact amounts count as shares', () => {
  expect(shareCount(apply(load(), exact('A', -500), exact('B', -700)))).toBe(2);
});

test.each<[string, TransactionAction[], number[]]>([
  ['equal thirds', [byPercentages, equally], [0.3333, 0.3334, 0.3333]],
  ['parts without a total', [part('A'), part('A'), part('B'), byPercentages], [0.6667, 0.3333, 0]],
  [
    'the amounts of parts',
    [total(1000), part('A'), part('A'), part('B'), byPercentages],
    [0.667, 0.333, 0],
  ],
  [
    'exact amounts above the total',
    [total(100), equally, exact('C', 500), byPercentages],
    [0, 0, 5],
  ],
  ['50/25/25 as parts', [...percentages(0.5, 0.25, 0.25), byParts], [2, 1, 1]],
  ['thirds as parts', [...percentages(0.3333, 0.6667), byParts], [33, 67, 0]],
  [
    'parts next to an exact amount',
    [total(1000), ...percentages(0.45, 0.45), exact('C', 100), byParts],
    [9, 9, 0],
  ],
  [
    'parts after a look at percentages',
    [total(1000), group('factor', { A: 1, B: 2, C: 4 }), byPercentages, byParts],
    [1, 2, 4],
  ],
  [
    'unfinished percentages after a look at parts',
    [total(1000), ...percentages(0.6), byParts, byPercentages],
    [0.6, 0, 0],
  ],
  [
    'parts after percentages that were changed',
    [total(1000), equally, ...percentages(0.5, 0.25, 0.25), byParts],
    [2, 1, 1],
  ],
  [
    'exact amounts of a total that was changed meanwhile',
    [byPercentages, total(1000), exact('A', 500), byParts, total(2000), byPercentages],
    [0.25, 0, 0],
  ],
  ['percentages too small for a part', [...percentages(0.001), byParts, total(5)], [0, 0, 0]],
])('the multipliers of %s', (_, actions, multipliers) => {
  expect(multipliersOf(apply(load(), ...actions))).toEqual(multipliers);
});

test('equal percentages that exceed 100% are cut from the payer first', () => {
  const state = apply(load(makeInitial('ABCDEFG')), { action: 'Payer', payload: 'C' });
  expect(multipliersOf(apply(state, byPercentages, equally))).toEqual([
    0.1428, 0.1428, 0.1428, 0.1429, 0.1429, 0.1429, 0.1429,
  ]);
});

describe('generated splits of 1 to 60 members add up exactly', () => {
  // A fixed sequence, so that a failure can be repeated.
  let seed = 1;
  const next = () => {
    seed = (seed * 48_271) % 2_147_483_647;
    return seed / 2_147_483_647;
  };
  const upTo = (limit: number) => Math.floor(next() * limit) + 1;
  beforeEach(() => jest.mocked(random).mockImplementation(next));

  const someParts = (ids: string[]) =>
    ids.map((id, index) => [id, index === 0 ? upTo(7) : upTo(8) - 1] as const);
  const byWeights = (ids: string[]) => group('factor', Object.fromEntries(someParts(ids)));
  const someExact = (ids: string[], amount: number) =>
    ids.slice(1, 4).map((id) => exact(id, Math.trunc((amount * next()) / 4)));
  function somePercentages(ids: string[]) {
    const cuts = [0, ...ids.slice(1).map(() => upTo(9999)), 10_000].sort((a, b) => a - b);
    const fractions = ids.map((id, i) => [id, ((cuts[i + 1] ?? 0) - (cuts[i] ?? 0)) / 10_000]);
    return group('percent', Object.fromEntries(fractions));
  }

  test.each<[string, (ids: string[], amount: number) => TransactionAction[]]>([
    ['equal parts', () => [equally]],
    ['uneven parts', (ids) => [byWeights(ids)]],
    ['parts and exact amounts', (ids, amount) => [byWeights(ids), ...someExact(ids, amount)]],
    ['equal percentages', () => [byPercentages, equally]],
    ['uneven percentages', (ids) => [somePercentages(ids)]],
    [
      'parts turned into percentages',
      (ids, amount) => [byWeights(ids), byPercentages, total(amount * 3)],
    ],
    [
      'percentages and exact amounts',
      (ids, amount) => [equally, ...someExact(ids, amount), byPercentages],
    ],
    [
      'percentages turned into parts',
      (ids, amount) => [somePercentages(ids), byParts, total(amount * 3)],
    ],
  ])('%s', (_, split) => {
    for (const count of range(1, 61)) {
      for (const currency of ['EUR', 'JPY', 'KWD']) {
        const ids = range(count).map((index) => `member-${index}`);
        const empty = load(makeInitial(ids, currency));
        for (const amount of [1, upTo(100), upTo(100_000), -upTo(100_000), 99_999_999_999]) {
          // Another payer makes the shares be calculated once more.
          const payer = { action: 'Payer', payload: `member-${count - 1}` } as const;
          const state = apply(empty, total(amount), ...split(ids, amount), payer);

          const amounts = amountsOf(state);
          const currencies = sharesOf(state).map((share) => share.source_amount?.currency);
          expect({
            count,
            sum: sum(amounts),
            areWhole: amounts.every(Number.isSafeInteger),
            inCurrency: currencies.every((code = currency) => code === currency),
          }).toEqual({
            count,
            sum: fractionalOf(state.transaction),
            areWhole: true,
            inCurrency: true,
          });
        }
      }
    }
  });
});
