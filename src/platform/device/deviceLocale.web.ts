import { memoize } from 'es-toolkit/function';
import { attempt } from 'es-toolkit/util';
import { getLocales, type Locale } from 'expo-localization';

export type DeviceLocale = Pick<
  Locale,
  'languageTag' | 'languageCode' | 'languageScriptCode' | 'regionCode'
>;

/** The user's preferred languages, most preferred first. Not cached. */
export type DeviceLocales = () => DeviceLocale[];
/** The currencies of the user's locales, most preferred first. */
export type DeviceCurrencies = () => string[];
/** Empty when the device reports none. */
export type DecimalSeparator = () => string;

export const deviceLocales: DeviceLocales = () =>
  getLocales().map((locale) => ({
    ...locale,
    languageScriptCode: scriptOf(locale.languageTag) ?? null,
  }));

/** Browsers say "zh-TW" where phones say "zh-Hant-TW". */
function scriptOf(languageTag: string) {
  // Throws for "en-US@posix", which some browsers on Linux report.
  const [, locale] = attempt(() => new Intl.Locale(languageTag).maximize());
  return locale?.script;
}

/** Browsers don't tell. */
export const deviceCurrencies: DeviceCurrencies = () => [];

export const decimalSeparator: DecimalSeparator = () => separatorOf(navigator.language);

// Every amount field asks for it, and `getLocales` formats numbers in each of the user's languages.
const separatorOf = memoize((_language: string) => getLocales()[0]?.decimalSeparator ?? '');
