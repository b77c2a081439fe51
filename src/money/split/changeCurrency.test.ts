import { changeCurrency } from './changeCurrency';

const amountsIn = (currency: string, total: number, shares: (number | null)[]) => ({
  total: { fractional: total, currency },
  ...Object.fromEntries(
    shares.map((fractional, index) => [`member-${index}`, { fractional, currency }]),
  ),
});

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
  const amounts = amountsIn(source, total, shares);
  changeCurrency(amounts, target, {});
  expect(amounts).toEqual(amountsIn(target, newTotal, newShares));
});

test('decimals come back after a currency that has none, except for what was typed there', () => {
  const typed = {};
  const amounts = amountsIn('EUR', 1250, [250, 1000]);
  changeCurrency(amounts, 'JPY', typed);
  expect(amounts).toEqual(amountsIn('JPY', 13, [3, 10]));
  changeCurrency(amounts, 'HUF', typed);
  changeCurrency(amounts, 'EUR', typed);
  expect(amounts).toEqual(amountsIn('EUR', 1250, [250, 1000]));

  changeCurrency(amounts, 'JPY', typed);
  Object.assign(amounts, amountsIn('JPY', 15, [5, 10]));
  changeCurrency(amounts, 'EUR', typed);
  expect(amounts).toEqual(amountsIn('EUR', 1500, [500, 1000]));
});
