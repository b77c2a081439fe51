import { euros, makeExpense, splitEqually } from '@server/store/records';
import { range } from 'es-toolkit/math';
import { pack, unpack } from './packing';

test.each([
  ['nothing', {}],
  ['empty values', [{}, [], '', null, 0, false, [[]], [{}], [null]]],
  ['values that differ only in type', [1, '1', true, 'true', null, 'null', [0], '0', { 0: 0 }]],
  [
    'the same fields in another order',
    [
      { a: 1, b: 2 },
      { b: 2, a: 1 },
    ],
  ],
  ['an array that equals the field names', { ids: ['a', 'b'], rows: { a: 'b', b: 'a' } }],
  ['names with commas', [{ 'a,b': 1 }, { a: 1, b: 1 }, ['a,b'], ['a', 'b']]],
  ['what JSON leaves out or replaces', { a: undefined, b: [undefined, Number.NaN], c: -0 }],
])('%s comes back as it would from JSON', (_, value) => {
  const stored = JSON.stringify(pack(value));
  expect(JSON.stringify(unpack(JSON.parse(stored)))).toBe(JSON.stringify(value));
});

test('a page of expenses packs to less than half its size', () => {
  const expenses = range(1000, 1015).map((cents) =>
    makeExpense({ amount: euros(cents), shares: splitEqually(euros(cents), ['ana', 'ben']) }),
  );
  expect(JSON.stringify(pack(expenses)).length).toBeLessThan(JSON.stringify(expenses).length / 2);
});
