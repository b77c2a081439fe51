import { MAX_FRACTIONAL, MIN_FRACTIONAL } from '@/api/limits';
import { findByIso } from '../currencies/currency';
import { createHelpers, sanitizer } from './helpers';

const helpersFor = (code: string, separator = ',') =>
  createHelpers(findByIso(code) ?? { iso_code: code, subunit_to_unit: 100 }, separator, false);
const euro = helpersFor('EUR');

test.each([
  ['', ''],
  ['a1b2', '12'],
  ['12.a', '12.'],
  ['--5', '-5'],
  ['12-3', '123'],
  ['1.234,56', '1.234,56'],
  ['€ 12,50', '12,50'],
  ['€ 1.250,-', '1.250,00'],
  ['12,-50', '12,50'],
  ['١٢٫٥', '12.5'],
])('sanitizer turns %j into %j', (text, amount) => {
  expect(sanitizer(text)).toBe(amount);
});

test.each([
  ['12,5+3*2', '18.50'],
  ['10/4', '2.50'],
  ['5*-3', '-15.00'],
  ['5--3', '8.00'],
  ['-5+2', '-3.00'],
  ['.5+5.', '5.50'],
  ['2-3-4*2/8', '-2.00'],
  ['1.15*1.1', '1.27'],
  ['0.1+0.2-0.3', '0.00'],
  ['-1/300', '0.00'],
  ['10/3*3', '10.00'],
  ['99999999999*99999999999', '9999999999800000000001.00'],
  ['5+', undefined],
  ['5*-', undefined],
  ['5+*3', undefined],
  ['5/0', ''],
  ['1.2.3', '12.30'],
  ['200+1.500', '1700.00'],
  ['20*1,075', '21.50'],
  ['2(3)', undefined],
  ['', undefined],
  ['-', undefined],
  ['.', '0.00'],
])('calculate(%j) is %j', (formula, result) => {
  expect(euro.calculate(formula)?.amount).toBe(result);
});

test('a formula may end with an operator, optionally followed by a minus sign', () => {
  const isFormula = (text: string) => euro.changeFormula('', text) !== '';
  const formulas = ['5+', '5*-', '5--', '5/0', '5/0,5', '12,5+3*2', '-', '5×3'];
  const others = ['5++', '5+--', '5+*3', '5(3)'];
  expect(formulas.filter((text) => !isFormula(text))).toEqual([]);
  expect(others.filter(isFormula)).toEqual([]);
});

test.each([
  ['EUR', '12,5', 1250],
  ['EUR', '-0,01', -1],
  ['EUR', '', undefined],
  ['EUR', '-', undefined],
  ['EUR', '8,12', 812],
  ['EUR', '1,239', 123],
  ['JPY', '500', 500],
  ['JPY', '12,50', 12],
  ['JPY', ',5', 0],
  ['KWD', '1,234', 1234],
  ['KWD', '1.005', 1005],
  ['IDR', '15', 1500],
  ['IDR', '1.250.000,00', 125_000_000],
  ['EUR', '123456789012345678901234567890', MAX_FRACTIONAL],
  ['EUR', '-123456789012345678901234567890', MIN_FRACTIONAL],
])('in %s %j is %j minor units', (code, text, fractional) => {
  expect(helpersFor(code).toFractional(text)).toBe(fractional);
});

test.each([
  ['EUR', 1250, '12,50'],
  ['EUR', -1, '-0,01'],
  ['EUR', 0, '0,00'],
  ['EUR', MAX_FRACTIONAL, '1000000000000,00'],
  ['EUR', undefined, ''],
  ['EUR', null, ''],
  ['JPY', 500, '500'],
  ['KWD', 1500, '1,500'],
  ['IDR', 1500, '15'],
])('in %s %j minor units are shown as %j', (code, fractional, text) => {
  const { fromFractional, localize } = helpersFor(code);
  expect(localize(fromFractional(fractional))).toBe(text);
});

test.each([
  ['10,00 kr.', '10,00'],
  ['10,00 лв.', '10,00'],
  ['10.00 د.إ.', '10.00'],
  ['-Rs. 10', '-10'],
  ['S/.10', '10'],
  ['$.50', '.50'],
  ['12a.50', '12.50'],
])('the dot of a currency symbol is not a decimal point: %s', (pasted, amount) => {
  expect(sanitizer(pasted)).toBe(amount);
});
