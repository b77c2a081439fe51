import { readNumbers } from './readNumbers';

test.each<[string, string, string, number, string]>([
  ['the last of two separators is the decimal one', '1,234.50', ',', 2, '1234.50'],
  ['the last of two separators is the decimal one', '1.234.567,89', '.', 2, '1234567.89'],
  ['decimals that the currency lacks', '1.250.000,00', ',', 0, '1250000.00'],
  ['a repeated separator groups', '1,234,567', ',', 2, '1234567'],
  ['a repeated separator groups', '1.234.567', '.', 3, '1234567'],
  ['groups of two digits, as in India', '1,00,000', '.', 2, '100000'],
  ['a repeated separator without a last group', '1.2.3', '.', 2, '12.3'],
  ["a foreign separator groups three digits' units", '1,500', '.', 2, '1500'],
  ['a foreign separator before two digits', '3,95', '.', 2, '3.95'],
  ['a foreign separator after a zero', '0.001', ',', 2, '0.001'],
  ['a foreign separator after four digits', '1234.567', ',', 2, '1234.567'],
  ["the device's separator is the decimal one", '1,500', ',', 2, '1.500'],
  ['without decimals, any separator groups', '1,500', ',', 0, '1500'],
  ['without decimals, any separator groups', '1.500', ',', 0, '1500'],
  ['without decimals, two digits are no group', '12.50', '.', 0, '12.50'],
  ['with three decimals, one separator is decimal', '1,500', '.', 3, '1.500'],
  ['a separator at the end', '1,234.', '.', 2, '1234'],
  ['every number of a formula', '-200+1,500*1.1', '.', 2, '-200+1500*1.1'],
])('%s: %s on a device with "%s" and %d decimals', (_, typed, separator, precision, plain) => {
  expect(readNumbers(typed, { separator, precision })).toBe(plain);
});
