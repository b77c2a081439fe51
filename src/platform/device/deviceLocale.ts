import { getLocales, type Locale } from 'expo-localization';

export type DeviceLocale = Pick<
  Locale,
  'languageTag' | 'languageCode' | 'languageScriptCode' | 'regionCode'
>;

/** The languages that the user prefers, the dearest first. Read anew at every call. */
export const deviceLocales = (): DeviceLocale[] => getLocales();

/** The currencies of the user's regions, the nearest first. Browsers know none. */
export const deviceCurrencies = (): string[] =>
  getLocales().flatMap(({ currencyCode }) => currencyCode ?? []);

/** Empty when the device doesn't tell. */
export const decimalSeparator = (): string => getLocales()[0]?.decimalSeparator ?? '';
