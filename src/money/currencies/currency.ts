import { DEFAULT_CURRENCY, MAX_SUBUNIT_TO_UNIT_100B, MAX_SUBUNIT_TO_UNIT_100M } from '@/api/limits';
import { deviceCurrencies } from '@/platform/device/deviceLocale';
import { CURRENCIES, type Currency } from './table';

// Their minor units are worth so little that amounts are written without decimals.
const WITHOUT_DECIMALS = ['IDR', 'LAK', 'COP'];
/** Of these, the usual maximum of a million is worth less than 1,000 euros. */
// biome-ignore format: a table reads better this way.
const OF_LITTLE_VALUE = [
  ...WITHOUT_DECIMALS, 'ARS', 'CDF', 'IQD', 'IRR', 'KHR', 'LBP', 'MMK', 'MNT', 'MWK', 'NGN', 'SLL',
  'SSP', 'STD', 'SYP', 'TZS', 'UZS',
];

const currencyIsoCodeExists = (code: string) => Object.hasOwn(CURRENCIES, code);

export const findByIso = (code?: string | null): Currency | undefined =>
  code && currencyIsoCodeExists(code) ? CURRENCIES[code] : undefined;

/** For amount fields, which need a currency before the user has chosen one. */
export const findByIsoOrDefault = (code?: string | null): Currency =>
  findByIso(code) ?? CURRENCIES[DEFAULT_CURRENCY];

/** The number of decimals that can be entered for a currency. */
export const getCurrencyPrecision = ({
  iso_code,
  subunit_to_unit,
}: Pick<Currency, 'iso_code' | 'subunit_to_unit'>) =>
  WITHOUT_DECIMALS.includes(iso_code) ? 0 : Math.log10(subunit_to_unit);

/** The smallest amount that can be entered, in minor units: 100 for rupiah, which have no decimals. */
export const smallestStep = (currency: Currency) =>
  currency.subunit_to_unit / 10 ** getCurrencyPrecision(currency);

/** The minimum and maximum number of decimals of a formatted amount. */
export function getCurrencyFractionalDigits(currency: Currency) {
  const maxDigits = getCurrencyPrecision(currency);
  return { maxDigits, minDigits: Math.min(maxDigits, 2) };
}

/** The currency of a new list: that of the user's region, if the app supports it. */
export const getDefaultCurrency = () =>
  deviceCurrencies().find(currencyIsoCodeExists) ?? DEFAULT_CURRENCY;

/** The maximum amount of a transaction, in minor units. */
export const maxSubunitToUnit = (code: string) =>
  OF_LITTLE_VALUE.includes(code) ? MAX_SUBUNIT_TO_UNIT_100B : MAX_SUBUNIT_TO_UNIT_100M;
