import type { Amount } from '@/api/records/amount';
import type { Translate } from '@/localisation/i18n';
import { isRightToLeft } from '@/localisation/isolate';
import { findByIso, getCurrencyFractionalDigits } from '../currencies/currency';
import type { Currency } from '../currencies/table';
import { numberFormat } from './intl';

export const CurrencySymbolStyle = { SYMBOL: 0, ISO: 1, HIDE: 2 } as const;
export type CurrencySymbolStyle = (typeof CurrencySymbolStyle)[keyof typeof CurrencySymbolStyle];

export const AmountFormatSign = {
  /** "+" or "-" before the whole text, none for zero. In Arabic it stands where `SHOW` has it. */
  PREPEND: 0,
  /** A minus sign, placed as the locale requires. */
  SHOW: 1,
  HIDE: 2,
} as const;
export type AmountFormatSign = (typeof AmountFormatSign)[keyof typeof AmountFormatSign];

export type AmountOptions = {
  currencySymbol?: CurrencySymbolStyle;
  sign?: AmountFormatSign;
  /** The maximum number of decimals, if more than the currency has. */
  precision?: number;
};

export function amountFormats(locale: string, t: Translate) {
  function formatAmount(
    { fractional, currency: code }: Amount,
    {
      currencySymbol = CurrencySymbolStyle.SYMBOL,
      sign = AmountFormatSign.SHOW,
      precision,
    }: AmountOptions = {},
  ) {
    const currency = findByIso(code);
    if (!currency) return '';

    const { minDigits, maxDigits } = getCurrencyFractionalDigits(currency);
    const format = numberFormat(locale, {
      ...currencyStyle(code, currencySymbol),
      minimumFractionDigits: minDigits,
      maximumFractionDigits: Math.max(minDigits, precision || maxDigits),
    });
    const units = fractional / currency.subunit_to_unit;
    if (sign === AmountFormatSign.SHOW) return format.format(units);
    const text = format.format(Math.abs(units));
    if (sign === AmountFormatSign.HIDE || fractional === 0) return text;
    // In a right-to-left text, a sign at the start would stand on the far side of the number.
    return isRightToLeft(locale)
      ? format.format(-Math.abs(units)).replace('-', signOf(fractional))
      : signOf(fractional) + text;
  }

  return {
    formatAmount,

    /** The placeholder of an empty amount field, formatted in the app language. */
    formatCurrencyPlaceholder: (code: string, fractional?: number | null) =>
      formatAmount(
        { fractional: fractional ?? 0, currency: code },
        { currencySymbol: CurrencySymbolStyle.HIDE },
      ),

    formatCurrency: (currency: Currency, languageTag = 'en') =>
      currency[`name_${languageTag}` as 'name_en'] || currency.name,

    formatSettle(amount?: Amount | null) {
      if (!amount || amount.fractional === 0) return t('signed_in.settlements.even');
      if (amount.fractional > 0) return t('signed_in.settlements.owed');
      return amount.fractional < 0 ? t('signed_in.settlements.you_owe') : '';
    },
  };
}

const currencyStyle = (code: string, symbol: CurrencySymbolStyle): Intl.NumberFormatOptions =>
  symbol === CurrencySymbolStyle.HIDE
    ? {}
    : {
        style: 'currency',
        currency: code,
        currencyDisplay: symbol === CurrencySymbolStyle.ISO ? 'code' : 'symbol',
      };

const signOf = (fractional: number) => (fractional > 0 ? '+' : '-');
