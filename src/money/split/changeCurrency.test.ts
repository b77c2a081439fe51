import { changeCurrency } from './changeCurrency';

test.each([
  ['10 yen become 10 euros', 'JPY', 'EUR', 10, [4, 6], 1000, [400, 600]],
  ['a dinar has a thousand minor units', 'EUR', 'KWD', 1250, [1250], 12_500, [12_500]],
  ['rupiah are whole', 'EUR', 'IDR', 1250, [1250], 1300, [1300]],
  [
    'the largest share gets what rounding leaves',
    'EUR',
    'JPY',
    1000,
    [333, 334, 333],
    10,
    [4, 3, 3],
  ],
  ['also if that is negative', 'EUR', 'JPY', 500, [150, 350], 5, [2, 3]],
  ['shares that did not add up still do not', 'EUR', 'JPY', 1000, [300], 10, [3]],
  ['shares without amounts stay empty', 'JPY', 'EUR', 10, [null, null], 1000, [null, null]],
])('%s', (_, source, target, total, shares, newTotal, newShares) => {
  const amountOf = (fractional: number | null) => ({ fractional, currency: source });
  const [sum, ...parts] = [total, ...shares].map(amountOf);
  changeCurrency(sum, parts, target);
  expect([sum, ...parts]).toEqual(
    [newTotal, ...newShares].map((fractional) => ({ fractional, currency: target })),
  );
});
