import { act, renderHook } from '@testing-library/react-native';
import type { RefObject } from 'react';
import type { TextInput } from 'react-native';
import { decimalSeparator } from '@/platform/device/deviceLocale';
import { hasNumberPad } from '@/platform/input/numberPad';
import { findByIso } from '../currencies/currency';
import type { Currency } from '../currencies/table';
import type { Operator } from './operators';
import { deliverTypedAmounts } from './typedAmounts';
import { useCalculator } from './useCalculator';

beforeEach(() => {
  jest.useFakeTimers();
  jest.mocked(decimalSeparator).mockReturnValue(',');
  jest.mocked(hasNumberPad).mockReturnValue(true);
});
afterEach(() => jest.useRealTimers());

type FieldAmount = { code: string; initialFractional?: number; isTyped?: boolean };

/** Simulates an amount field with its two inputs, of which one can have the focus. */
function openField(code = 'EUR', initialFractional?: number) {
  const reported: unknown[] = [];
  let focused: 'amount' | 'formula' | undefined;

  const makeRef = (name: 'amount' | 'formula') =>
    ({
      current: { focus: () => focus(name), isFocused: () => focused === name },
    }) as RefObject<TextInput>;
  const refs = { amountRef: makeRef('amount'), formulaRef: makeRef('formula') };

  const { result, rerender, unmount } = renderHook(
    ({ code: iso, ...amount }: FieldAmount) =>
      useCalculator({
        ...refs,
        ...amount,
        currency: findByIso(iso) as Currency,
        onChange: (fractional) => reported.push(fractional),
      }),
    { initialProps: { code, initialFractional } as FieldAmount },
  );
  const input = () => result.current[focused === 'formula' ? 'formulaProps' : 'amountProps'];

  function focus(name?: typeof focused) {
    if (name === focused || (name === 'formula' && !result.current.formulaVisible)) return;
    const left = focused && input();
    focused = name;
    act(() => left?.onBlur());
    if (name) act(() => input().onFocus());
  }

  const showFormula = () => {
    if (result.current.formulaVisible) focus('formula');
  };

  return {
    reported,
    type(keys: string) {
      focus(focused ?? 'amount');
      for (const key of keys) {
        act(() => input().onChangeText(input().value + key));
        showFormula();
      }
    },
    replace: (text: string) => act(() => input().onChangeText(text)),
    press(operator: Operator) {
      act(() => result.current.operator(operator));
      showFormula();
    },
    leave: () => focus(undefined),
    pause: () => act(() => jest.advanceTimersByTime(250)),
    show: (amount: FieldAmount) => rerender(amount),
    close: unmount,
    texts: () => {
      const { amountProps, formulaProps, formulaVisible } = result.current;
      return formulaVisible ? [amountProps.value, formulaProps.value] : [amountProps.value];
    },
  };
}

test('onChange is debounced for both amounts and formulas', () => {
  const field = openField();
  field.type('12');
  expect(field.reported).toEqual([]);
  field.pause();
  expect(field.reported).toEqual([1200]);

  field.press('+');
  expect(field.texts()).toEqual(['12,00', '12+']);
  field.type('3');
  expect(field.texts()).toEqual(['15,00', '12+3']);
  field.pause();
  expect(field.reported).toEqual([1200, 1500]);

  field.press('=');
  expect(field.texts()).toEqual(['15,00']);
  field.pause();
  expect(field.reported).toEqual([1200, 1500]);
});

test.each<[string, (field: ReturnType<typeof openField>) => void]>([
  ['the field loses focus', (field) => field.leave()],
  ['"=" is pressed', (field) => field.press('=')],
  ['the screen closes', (field) => field.close()],
  ['a form is submitted', () => act(deliverTypedAmounts)],
])('the debounced onChange is flushed when %s', (_, end) => {
  const field = openField();
  field.type('25');
  end(field);
  expect(field.reported).toEqual([2500]);
  jest.runAllTimers();
  expect(field.reported).toEqual([2500]);
});

test.each([
  ['EUR', '.', '1,500', 150_000, '1500.00'],
  ['EUR', '.', '1,234.50', 123_450, '1234.50'],
  ['EUR', '.', '1.234,56', 123_456, '1234.56'],
  ['EUR', '.', '1,234,567', 123_456_700, '1234567.00'],
  ['EUR', '.', '3,95', 395, '3.95'],
  ['EUR', '.', '1.509', 150, '1.50'],
  ['EUR', ',', '1.234,50', 123_450, '1234,50'],
  ['EUR', ',', '12.', 1200, '12,00'],
  ['EUR', ',', '33.3333', 3333, '33,33'],
  ['JPY', '.', '1.500', 1500, '1500'],
  ['KWD', '.', '1,500', 1500, '1.500'],
  ['EUR', '٫', '1,500', 150_000, '1500.00'],
])('in %s with "%s" as the separator, %s on a keyboard stays until the field is left', (...row) => {
  const [code, separator, typed, fractional, text] = row;
  jest.mocked(decimalSeparator).mockReturnValue(separator);
  jest.mocked(hasNumberPad).mockReturnValue(false);
  const field = openField(code);
  field.type(typed);
  expect(field.texts()).toEqual([typed]);
  field.leave();
  expect(field.reported).toEqual([fractional]);
  expect(field.texts()).toEqual([text]);
});

test.each([
  ['EUR', ',', '12.500', '12.500', 1250, '12,50'],
  ['EUR', '.', '12,500', '12,500', 1250, '12.50'],
  ['EUR', ',', '1.899*40', '75,96', 7596, '75,96'],
  ['EUR', ',', '40*1.899', '75,96', 7596, '75,96'],
  ['EUR', ',', '1.234,50', '1.234,50', 123_450, '1234,50'],
  ['KWD', ',', '1.500', '1.500', 1500, '1,500'],
  ['IDR', ',', '15.000', '15.000', 1_500_000, '15000'],
  ['IDR', ',', '15.000+20.000', '35000', 3_500_000, '35000'],
  ['IDR', ',', '150.000*3', '450000', 45_000_000, '450000'],
  ['IDR', ',', '12.500*4+20.000', '70000', 7_000_000, '70000'],
  ['IDR', ',', '1,1*30.000', '33000', 3_300_000, '33000'],
  ['JPY', '.', '1,298*2', '2596', 2596, '2596'],
  ['JPY', '.', '.5', '.5', 0, '0'],
  ['JPY', '.', '1.5', '1.5', 1, '1'],
  ['JPY', '.', '200*1.075', '215', 215, '215'],
  ['JPY', '.', '38.455*170', '6537', 6537, '6537'],
])('in %s with "%s" as the separator, %s on a number pad is read as it is meant', (...row) => {
  const [code, separator, typed, amount, fractional, text] = row;
  jest.mocked(decimalSeparator).mockReturnValue(separator);
  const field = openField(code);
  field.type(typed);
  expect(field.texts()[0]).toBe(amount);
  field.leave();
  expect(field.reported.at(-1)).toBe(fractional);
  expect(field.texts()).toEqual([text]);
});

test('a stray separator or letter is ignored', () => {
  const field = openField();
  field.type('1,,5,0a');
  expect(field.texts()).toEqual(['1,50']);
});

test('an amount can be corrected in the middle', () => {
  jest.mocked(hasNumberPad).mockReturnValue(false);
  const field = openField();
  field.type('1.234,50');
  for (const text of ['1.34,50', '1.4,50', '1.,50', '1.5,50', '1.56,50', '1.567,50']) {
    field.replace(text);
    expect(field.texts()).toEqual([text]);
  }
});

test('a long pasted text is not truncated, and a too long amount is ignored', () => {
  const field = openField();
  field.replace('EUR 12.345.678,90');
  expect(field.texts()).toEqual(['12345678,90']);
  field.replace('12345678901234');
  expect(field.texts()).toEqual(['12345678,90']);
});

test.each([
  ['an empty field', '', '1.500', '1500'],
  ['another amount', '12,00', '1.200', '1200'],
  ['the end of a formula', '1.899*', '1.899×1.500', '2848,50'],
])('a pasted amount loses its grouping at once in %s', (_, typed, text, amount) => {
  const field = openField();
  field.type(typed);
  field.replace(text);
  expect(field.texts()[0]).toBe(amount);
});

test.each([
  ['a separator in the middle', '1899', '1.899'],
  ['a digit deleted at the start', '21.899', '1.899'],
  ['several keys reported at once', '1.8', '1.899'],
])('%s is no paste', (_, typed, text) => {
  const field = openField();
  field.type(typed);
  field.replace(text);
  field.leave();
  expect(field.reported).toEqual([189]);
});

test.each([
  ['English', '-12.5*2='],
  ['Arabic', '-١٢٫٥×٢='],
  ['Arabic with the comma of its letter keys', '-١٢،٥*٢='],
  ['Persian', '-۱۲٫۵*۲='],
  ['Hindi', '-१२.५*२='],
  ['Thai', '-๑๒.๕*๒='],
  ['Japanese', 'ー５０。０・２＝'],
  ['Chinese', '－１２，５＊２＝'],
  ['English with the letter x', '-12,5x2='],
  ['Russian with the letter х', '-12,5Х2='],
])('a formula can be typed in %s', (_, keys) => {
  const field = openField();
  field.type(keys);
  expect(field.texts()).toEqual(['-25,00']);
  expect(field.reported.at(-1)).toBe(-2500);
});

test.each([
  ['EUR', '−1 234,50 €', '-1234,50'],
  ['EUR', '\u200f١٬٢٣٤٫٥٠ €', '1234,50'],
  ['EUR', 'ユーロ12.50', '12,50'],
  ['EUR', '$1,500.00', '1500,00'],
  ['EUR', '1,250.–', '1250,00'],
  ['EUR', '€1,250.=', '1250,00'],
  ['EUR', '33.333333333333', '33,33'],
  ['JPY', '￥1,500', '1500'],
  ['IDR', 'Rp 1.250.000,00', '1250000'],
  ['JPY', '12.50', '12'],
])('in %s the pasted price %s is read as "%s"', (code, price, amount) => {
  const field = openField(code);
  field.type('');
  field.replace(price);
  field.leave();
  expect(field.texts()).toEqual([amount]);
});

test('a second operator is ignored, except for the sign of the next number', () => {
  const field = openField();
  field.press('+');
  expect(field.texts()).toEqual(['', '0+']);
  field.replace('12');
  field.press('*');
  field.press('/');
  field.press('-');
  field.press('-');
  expect(field.texts()).toEqual(['12,00', '12×-']);
  field.type('3');
  field.press('=');
  expect(field.texts()).toEqual(['-36,00']);
  expect(field.reported).toEqual([-3600]);
});

test('an unfinished formula keeps the last result, and a division by zero has none', () => {
  const field = openField();
  field.type('12');
  field.press('+');
  field.type('3');
  field.replace('12+');
  field.press('=');
  expect(field.texts()).toEqual(['15,00']);

  field.press('/');
  field.type('0');
  expect(field.texts()).toEqual(['', '15,00÷0']);
  field.type(',5');
  expect(field.texts()).toEqual(['30,00', '15,00÷0,5']);
});

test.each([
  ['12+3', '15,00'],
  ['200 + 1.500', '1700,00'],
  ['１２×３', '36,00'],
  ['3 x 4', '12,00'],
  ['2x € 3,50', '7,00'],
  ['1/0', ''],
])('the pasted formula %s is calculated, not read as digits', (text, amount) => {
  const field = openField();
  field.replace(text);
  expect(field.texts()).toEqual([amount]);
});

test('emptying the formula empties the amount', () => {
  const field = openField('EUR', 1200);
  field.press('+');
  field.replace('');
  expect(field.texts()).toEqual(['']);
  field.pause();
  expect(field.reported).toEqual([undefined]);
});

test.each([undefined, 0, 2500])(
  'a field with the amount %j renders once when it opens',
  (fractional) => {
    const ref = { current: null };
    const currency = findByIso('EUR') as Currency;
    const texts: string[] = [];
    renderHook(() => {
      const calculator = useCalculator({
        amountRef: ref,
        formulaRef: ref,
        currency,
        initialFractional: fractional,
      });
      texts.push(calculator.amountProps.value);
    });
    expect(texts).toEqual([fractional ? '25,00' : '']);
  },
);

test('the field follows initialFractional only while it is not focused', () => {
  const field = openField('EUR', 0);
  expect(field.texts()).toEqual(['']);
  field.show({ code: 'EUR', initialFractional: 2500 });
  expect(field.texts()).toEqual(['25,00']);

  field.type('1');
  field.replace('3');
  field.show({ code: 'EUR', initialFractional: 700 });
  expect(field.texts()).toEqual(['3']);
  field.leave();
  expect(field.texts()).toEqual(['3,00']);
});

test('an amount that changes under the focus is shown on blur if nothing was typed', () => {
  const field = openField('EUR', 1000);
  field.type('');
  field.show({ code: 'EUR', initialFractional: 2000 });
  expect(field.texts()).toEqual(['10,00']);
  field.leave();
  expect(field.texts()).toEqual(['20,00']);
  expect(field.reported).toEqual([]);
});

test('changing the currency reformats the same minor units', () => {
  const field = openField('EUR', 2500);
  field.show({ code: 'JPY', initialFractional: 2500 });
  expect(field.texts()).toEqual(['2500']);
  expect(field.reported).toEqual([]);
});

test.each([
  ['JPY', '245,50', 245, 'EUR', 24_500, '245,50', 24_550],
  ['JPY', '0,50', 0, 'EUR', 0, '0,50', 50],
  ['JPY', '12,50+3,20', 16, 'EUR', 1600, '15,70', 1570],
  ['IDR', '245.50', 24_500, 'EUR', 24_500, '245,50', 24_550],
  ['EUR', '1,234', 123, 'KWD', 1230, '1,234', 1234],
])('the decimals that %s lacks come back: %s', (...row) => {
  const [code, typed, fractional, next, converted, text, exact] = row;
  const field = openField(code);
  field.type(typed);
  field.press('=');
  field.leave();
  expect(field.reported.at(-1)).toBe(fractional);
  field.show({ code, initialFractional: fractional });
  field.show({ code: next, initialFractional: converted });
  expect(field.texts()).toEqual([text]);
  act(deliverTypedAmounts);
  expect(field.reported.at(-1)).toBe(exact);
});

test.each([
  ['groups of thousands are no decimals', '15.000', 15_000, 1_500_000, true, '15000,00'],
  ['the screen has another amount by now', '245,50', 245, 9900, true, '99,00'],
  ['the screen has calculated the same amount', '245,50', 245, 24_500, false, '245,00'],
])('nothing comes back if %s', (_, typed, fractional, converted, isTyped, text) => {
  const field = openField('JPY');
  field.type(typed);
  field.leave();
  field.show({ code: 'JPY', initialFractional: fractional });
  field.show({ code: 'EUR', initialFractional: converted, isTyped });
  expect(field.texts()).toEqual([text]);
  act(deliverTypedAmounts);
  expect(field.reported).toEqual([fractional]);
});
