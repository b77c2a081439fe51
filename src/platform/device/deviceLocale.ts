import { getLocales, type Locale } from 'expo-localization';

export type DeviceLocale = Pick<
  Locale,
  'languageTag' | 'languageCode' | 'languageScriptCode' | 'regionCode'
>;

/** The user's preferred languages, most preferred first. Not cached. */
export const deviceLocales = (): DeviceLocale[] => getLocales();

/** The currencies of the user's locales, most preferred first. Empty in browsers. */
export const deviceCurrencies = (): string[] =>
  getLocales().flatMap(({ currencyCode }) => currencyCode ?? []);

/** Empty when the device reports none. */
export const decimalSeparator = (): string => getLocales()[0]?.decimalSeparator ?? '';
