import { deviceLocales } from '@/platform/device/deviceLocale';

/** The device's locale, which can differ from the app's, and number formatting for inputs. */
export function useLocale() {
  const locale = deviceLocales()[0]?.languageTag ?? 'en';
  const localeValue = (value: number | string) =>
    locale.startsWith('en') ? String(value) : String(value).replace('.', ',');
  return {
    locale,
    localeValue,
    localeValueWithoutZero: (value: number | string) =>
      String(value) === '0' ? '' : localeValue(value),
  };
}
