import type { DeviceLocale } from '../deviceLocale.web';

export const deviceLocales = jest.fn((): DeviceLocale[] => [
  { languageTag: 'en-GB', languageCode: 'en', languageScriptCode: null, regionCode: 'GB' },
]);
export const deviceCurrencies = jest.fn((): string[] => ['EUR']);
export const decimalSeparator = jest.fn((): string => '.');
