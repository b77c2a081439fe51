/*
 * Checks the two questions asked about a search form: how many values are picked, and whether two
 * forms mean the same search. The cases centre on values that are easily taken for empty, such as
 * false and '0'.
 */
import { EMPTY_FORM, type Filters, isSameSearch, NO_FILTERS, pickedCount } from './form';

/**
 * Makes a new object at each call, so the case with equal dates fails if dates are compared by
 * reference. Months count from 0, so 4 is May.
 */
const may3 = () => new Date(2024, 4, 3);
const form = (filters: Partial<Filters>) => ({ query: '', filters: { ...NO_FILTERS, ...filters } });

test.each<[string, Partial<Filters>, number]>([
  ['two types and "unsettled"', { types: ['expense', 'income'], settled: false }, 3],
  ['no status', { settled: null }, 0],
  ['a minimum of 0', { amount: { min: '0', max: null } }, 1],
  ['a period with a start', { period: { from: may3(), to: null } }, 1],
  ['a period with only an end', { period: { from: null, to: may3() } }, 1],
])('counts the picks of %s', (_, picks, count) => {
  // Only the fields named in the case are counted: two types and a status make 3.
  const fields = Object.keys(picks) as (keyof Filters)[];
  expect(pickedCount(form(picks).filters, fields)).toBe(count);
});

test.each([
  ['picks in another order', form({ payers: ['a', 'b'] }), form({ payers: ['b', 'a'] }), true],
  ['a query that was trimmed', { ...EMPTY_FORM, query: ' ' }, EMPTY_FORM, true],
  ['only an end date', form({ period: { from: null, to: may3() } }), EMPTY_FORM, false],
  [
    'equal dates',
    form({ period: { from: may3(), to: null } }),
    form({ period: { from: may3(), to: null } }),
    true,
  ],
  ['"unsettled" and no status', form({ settled: false }), EMPTY_FORM, false],
])('compares searches: %s', (_, a, b, isSame) => {
  expect(isSameSearch(a, b)).toBe(isSame);
});
