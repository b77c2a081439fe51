import { exchangeFractional } from './exchangeFractional';
import { MAX_FRACTIONAL, MIN_FRACTIONAL } from './limits';

const euro = { subunit_to_unit: 100 };
const yen = { subunit_to_unit: 1 };

test.each([
  ['between currencies with cents', 1234, euro, euro, 1.1, 1357],
  ['into a currency without cents', 1000, euro, yen, 160.5, 1605],
  ['half a unit, rounding up', 5, yen, yen, 0.5, 3],
  ['a negative half unit, rounding towards zero', -5, yen, yen, 0.5, -2],
  ['a tiny amount to 0', 1, euro, yen, 0.5, 0],
  ['a tiny negative amount to 0, not -0', -1, euro, yen, 0.5, 0],
  ['the largest amount at rate 1', MAX_FRACTIONAL, euro, euro, 1, MAX_FRACTIONAL],
  ['the smallest amount at rate 1', MIN_FRACTIONAL, euro, euro, 1, MIN_FRACTIONAL],
])('exchanges %s', (_, fractional, source, target, rate, expected) => {
  expect(exchangeFractional(fractional, source, target, rate)).toBe(expected);
});
