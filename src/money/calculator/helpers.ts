import { useMemo } from 'react';
import { MAX_FRACTIONAL, MIN_FRACTIONAL } from '@/api/limits';
import { decimalSeparator } from '@/platform/device/deviceLocale';
import { getCurrencyPrecision } from '../currencies/currency';
import type { Currency } from '../currencies/table';
import { toPlainDigits } from './digits';
import { evaluate, type Fraction, round, times } from './evaluate';
import { fromFormula, toFormula } from './operators';

export const DECIMAL_SEPARATOR = '.';

export type CalculatorHelpers = ReturnType<typeof createHelpers>;

/** The letters of a currency symbol with their dots, as in "kr.", "S/." or "د.إ". */
const SYMBOL = /\.?[\p{L}\p{M}/]+\.?/gu;

/** Extracts an amount from typed or pasted text, with "." as the decimal separator. */
export const sanitizer = (text: string) =>
  toPlainDigits(text)
    .replace(/^\D+/, (before) => before.replace(SYMBOL, ''))
    .replace(/(\d[.,]?)[^\d.,]\D*$/, '$1') // all that follows the number
    .replace(/[^0-9,.-]/g, '')
    .replaceAll(',', '.')
    .replace(/\.(?=.*\.)/g, '') // the last separator is the decimal one
    .replace(/(?!^)-/g, '');

/** Conversions between typed text and minor units, for one currency. */
export function createHelpers(
  currency: Pick<Currency, 'iso_code' | 'subunit_to_unit'>,
  separator: string,
) {
  const precision = getCurrencyPrecision(currency);
  const amount = new RegExp(`^-?\\d*(?:[.,]\\d{0,${precision}})?$`);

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

  return {
    precision,
    /** Where there are no decimals, a separator before three digits groups them, as in "¥1,500". */
    sanitize: (text: string) =>
      precision === 0 ? sanitizer(text).replace(/(\d)\.(\d{3})$/, '$1$2') : sanitizer(text),
    toFormula,
    fromFormula,

    localize: (text = '') => text.replace(/[,.]/g, separator),

    /** Whether a text is valid in the amount field, even if incomplete. */
    isAmount: (text: string) => amount.test(text),

    /** Whether a text is valid in the formula field. It may end with an operator. */
    isFormula: (text: string) =>
      evaluate(text.replaceAll(',', '.').replace(/[-+*/]-?$/, '')) !== undefined,

    /** Undefined for an incomplete formula; empty after a division by zero, which has no result. */
    calculate(text: string) {
      const value = evaluate(text.replaceAll(',', '.'));
      return value && (write(value) ?? '');
    },

    toFractional(text: string) {
      const value = evaluate(sanitizer(text));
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

/** The decimal separator for amounts: "." or ",". Any other device separator becomes ",". */
export function useDecimalSeparator() {
  const separator = decimalSeparator() || DECIMAL_SEPARATOR;
  return separator === DECIMAL_SEPARATOR ? separator : ',';
}

export function useCalculatorHelpers({ iso_code, subunit_to_unit }: Currency) {
  const separator = useDecimalSeparator();
  // The identity matters: a new helpers object makes amount fields reformat their amount.
  return useMemo(
    () => createHelpers({ iso_code, subunit_to_unit }, separator),
    [iso_code, subunit_to_unit, separator],
  );
}
