import { DEFAULT_COUNTRY_CODE } from '@/localisation/registry';
import { deviceLocales } from '@/platform/device/deviceLocale';

/** Caches Intl formatters: creating one is slow, and long lists format every row. */
function once<Options, Format>(make: (locale: string, options: Options) => Format) {
  const made = new Map<string, Format>();

  return (locale: string, options: Options) => {
    const key = locale + JSON.stringify(options);
    const format = made.get(key) ?? make(locale, options);
    made.set(key, format);
    return format;
  };
}

export const numberFormat = once(
  (locale, options: Intl.NumberFormatOptions) => new Intl.NumberFormat(locale, options),
);

export const dateFormat = once(
  (locale, options: Intl.DateTimeFormatOptions) =>
    new Intl.DateTimeFormat(locale === 'en' ? localEnglish() : locale, options),
);

/** English with the dates and times of the device's region, whatever the device's language. */
function localEnglish() {
  const locale = `en-${deviceLocales()[0]?.regionCode || DEFAULT_COUNTRY_CODE}`;
  // Not every region has an English of its own. For the others, browsers would take the American
  // one, and Android the device's language.
  const { locale: found } = new Intl.DateTimeFormat(locale).resolvedOptions();
  return found === locale ? locale : `en-${DEFAULT_COUNTRY_CODE}`;
}
