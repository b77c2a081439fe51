import { euros } from '@server/store/records';
import { exchange } from '@server/transactions/exchangeRates';
import { deviceCurrencies } from '@/platform/device/deviceLocale';
import {
  findByIso,
  getCurrencyFractionalDigits,
  getCurrencyPrecision,
  getDefaultCurrency,
  maxSubunitToUnit,
} from './currency';
import { CURRENCIES, type Currency } from './table';

test.each([
  ['EUR', 2, 2, 2, 100_000_000],
  ['JPY', 0, 0, 0, 100_000_000],
  ['KWD', 3, 2, 3, 100_000_000],
  ['IQD', 3, 2, 3, 100_000_000_000],
  ['IDR', 0, 0, 0, 100_000_000_000],
])('decimals and largest amount of %s', (code, precision, minDigits, maxDigits, largest) => {
  const currency = findByIso(code) as Currency;
  expect(getCurrencyPrecision(currency)).toBe(precision);
  expect(getCurrencyFractionalDigits(currency)).toEqual({ minDigits, maxDigits });
  expect(maxSubunitToUnit(code)).toBe(largest);
});

test('1,000 euros can be entered in every currency', () => {
  const tooMuch = Object.values(CURRENCIES).filter(
    ({ iso_code: currency }) =>
      exchange(euros(100_000), currency).amount.fractional > maxSubunitToUnit(currency),
  );
  expect(tooMuch.map(({ iso_code }) => iso_code)).toEqual([]);
});

test.each(['eur', 'ABC', 'constructor', undefined])('findByIso(%s) finds no currency', (code) => {
  expect(findByIso(code)).toBeUndefined();
});

test.each([
  ["the device's first currency", ['CHF', 'EUR'], 'CHF'],
  ['the first device currency that the app supports', ['ABC', 'GBP'], 'GBP'],
  ['EUR when the device has no currency', [], 'EUR'],
])('the default currency is %s', (_, codes, expected) => {
  jest.mocked(deviceCurrencies).mockReturnValueOnce(codes);
  expect(getDefaultCurrency()).toBe(expected);
});

test('the table lists popular currencies first, then the others by code', () => {
  const codes = Object.keys(CURRENCIES);
  const others = codes.slice(7);
  expect(codes.slice(0, 7)).toEqual(['EUR', 'GBP', 'USD', 'AUD', 'CAD', 'JPY', 'XFC']);
  expect(others).toEqual(others.toSorted());
  expect(codes).toEqual(Object.values(CURRENCIES).map((currency) => currency.iso_code));
});
