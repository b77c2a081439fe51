import { type DeviceLocale, deviceLocales } from '@/platform/device/deviceLocale';
import { getAppLanguage } from './useAppLanguage';

const french = {
  languageTag: 'fr-FR',
  languageCode: 'fr',
  regionCode: 'FR',
  languageScriptCode: null,
};

test.each<[string, string, DeviceLocale[], string]>([
  ['the language in the settings', 'de', [french], 'de'],
  ['the device language for "auto"', 'auto', [french], 'fr'],
  ['the device language code if it has no tag', 'auto', [{ ...french, languageTag: '' }], 'fr'],
  ['English when the device reports no locale', 'auto', [], 'en'],
])('the app language is %s', (_, setting, locales, expected) => {
  jest.mocked(deviceLocales).mockReturnValue(locales);
  expect(getAppLanguage(setting)).toBe(expected);
});
