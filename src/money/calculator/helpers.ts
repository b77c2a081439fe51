import { useMemo } from 'react';
import { MAX_AMOUNT_INPUT_LENGTH, MAX_FRACTIONAL, MIN_FRACTIONAL } from '@/api/limits';
import { decimalSeparator } from '@/platform/device/deviceLocale';
import { hasNumberPad } from '@/platform/input/numberPad';
import { getCurrencyPrecision } from '../currencies/currency';
import type { Currency } from '../currencies/table';
import { toPlainDigits } from './digits';
import { evaluate, type Fraction, round, times } from './evaluate';
import { fromFormula, toFormula } from './operators';
import { findPaste, readNumbers } from './readNumbers';

export type CalculatorHelpers = ReturnType<typeof createHelpers>;

/** What was typed, and the amount that this is in its currency: "245.50" yen are "245". */
export type TypedAmount = { exact: string; amount: string };

/** The letters of a currency symbol with their dots, as in "kr.", "S/." or "د.إ". */
const SYMBOL = /\.?[\p{L}\p{M}/]+\.?/gu;

/** What stands for "00" after the decimal separator, as in "1.250,-", "1,250.–" or "1.250,=". */
const NO_CENTS = /(\d[.,])[-–—=]+(?!\d)/;

/** Extracts an amount from typed or pasted text. Its separators stay as they are. */
export const sanitizer = (text: string) =>
  toPlainDigits(text)
    .replace(NO_CENTS, (_, whole) => `${whole}00`)
    .replace(/^\D+/, (before) => before.replace(SYMBOL, ''))
    .replace(/(\d[.,]?)[^\d.,]\D*$/, '$1') // all that follows the number
    .replace(/[^0-9,.-]/g, '')
    .replace(/(?!^)-/g, '');

/** Conversions between typed text and minor units, for one currency. */
export function createHelpers(
  currency: Pick<Currency, 'iso_code' | 'subunit_to_unit'>,
  separator: string,
  isNumberPad: boolean,
) {
  const precision = getCurrencyPrecision(currency);
  // A single amount loses decimals that the currency lacks. Those of a formula count: "20*1.075".
  const surplusDecimals = new RegExp(`^(-?\\d*\\.\\d{${precision}})\\d+$`);
  const rules = { separator, precision };
  // A number pad's separators are decimal. But "15.000" rupiah can only be a group: in currencies
  // without decimals only factors have them, which the device's own separator tells apart.
  const readPad = (text: string) =>
    precision > 0
      ? readNumbers(text, { ...rules, isNumberPad: true })
      : readNumbers(text, { separator, precision: /[*/]/.test(text) ? 2 : 0 });
  const readExactly = (text: string) => (isNumberPad ? readPad(text) : readNumbers(text, rules));
  const read = (text: string) => readExactly(text).replace(surplusDecimals, '$1');
  const localize = (text = '') => text.replace(/[,.]/g, separator);

  // A group has three digits, or two in India, but never after the device's decimal separator.
  const misplacedSeparator = new RegExp(`([.,]\\d?|[${separator}]\\d\\d)[.,]$`);
  // Only a key is refused. Deleting in the middle of "1,234.50" may leave anything there.
  const isRefused = (before: string, text: string) =>
    text.length === before.length + 1 && misplacedSeparator.test(text);

  function readPaste(before: string, text: string) {
    const start = findPaste(before, text);
    return text.slice(0, start) + localize(readNumbers(text.slice(start), rules));
  }

  /** Formats a value with the currency's decimals, never in exponent notation. */
  function write(value: Fraction) {
    const rounded = round(times(value, 10 ** precision));
    if (rounded === undefined) return undefined;
    const digits = String(rounded)
      .replace('-', '')
      .padStart(precision + 1, '0');
    const point = digits.length - precision;
    const decimals = precision > 0 ? `.${digits.slice(point)}` : '';
    return `${rounded < 0n ? '-' : ''}${digits.slice(0, point)}${decimals}`;
  }

  /** `exact` has "." before its decimals and no grouping. Undefined for an incomplete formula. */
  function toTyped(exact: string): TypedAmount | undefined {
    const value = evaluate(exact.replace(surplusDecimals, '$1'));
    return value && { exact, amount: write(value) ?? '' };
  }

  return {
    /** The text with "." before the decimals and without grouping. */
    read,
    localize,

    /** The text of an amount field after a change. It stays as it was if the change is refused. */
    changeAmount(before: string, changed: string) {
      const amount = readPaste(before, sanitizer(changed));
      // Checked here, since the input's `maxLength` would cut "EUR 12,345.67" to a different amount.
      const longest = Math.max(MAX_AMOUNT_INPUT_LENGTH, read(before).length);
      return isRefused(before, amount) || read(amount).length > longest ? before : amount;
    },

    /** The same for a formula field. A formula may end with an operator. */
    changeFormula(before: string, changed: string) {
      const formula = readPaste(toFormula(before), toFormula(changed));
      const complete = read(formula).replace(/[-+*/]-?$/, '');
      const isFormula = formula === '-' || evaluate(complete) !== undefined;
      return isFormula && !isRefused(before, formula) ? fromFormula(formula) : before;
    },

    /** The amount is empty after a division by zero, which has no result. */
    calculate: (text: string) => toTyped(readExactly(toFormula(text))),

    /** What was typed in another currency, if `amount` is what that currency left of it. */
    convert: (typed: TypedAmount | undefined, amount?: string) =>
      typed && toTyped(typed.amount)?.amount === amount ? toTyped(typed.exact) : undefined,

    toFractional(text: string) {
      const value = evaluate(read(text));
      const fractional = value && round(times(value, currency.subunit_to_unit));
      return fractional === undefined
        ? undefined
        : Math.min(Math.max(Number(fractional), MIN_FRACTIONAL), MAX_FRACTIONAL);
    },

    fromFractional: (fractional?: number | null) =>
      isWhole(fractional)
        ? write([BigInt(fractional), BigInt(currency.subunit_to_unit)])
        : undefined,
  };
}

const isWhole = (value?: number | null): value is number => Number.isInteger(value);

export function useCalculatorHelpers({ iso_code, subunit_to_unit }: Currency) {
  // Amounts have "." on Arabic devices too, whose own separator is "٫".
  const separator = decimalSeparator() === ',' ? ',' : '.';
  const isNumberPad = hasNumberPad();
  // The identity matters: a new helpers object makes amount fields reformat their amount.
  return useMemo(
    () => createHelpers({ iso_code, subunit_to_unit }, separator, isNumberPad),
    [iso_code, subunit_to_unit, separator, isNumberPad],
  );
}
