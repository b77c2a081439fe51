import { type DeviceLocale, deviceLocales } from '@/platform/device/deviceLocale';
import { getAppLanguage } from './useAppLanguage';

const french = {
  languageTag: 'fr-FR',
  languageCode: 'fr',
  regionCode: 'FR',
  languageScriptCode: null,
};

test.each<[string, string, DeviceLocale[], string]>([
  ['the chosen one', 'de', [french], 'de'],
  ['that of the device', 'auto', [french], 'fr'],
  ['that of the device without a tag', 'auto', [{ ...french, languageTag: '' }], 'fr'],
  ['English when the device tells nothing', 'auto', [], 'en'],
])('the app language is %s', (_, setting, locales, expected) => {
  jest.mocked(deviceLocales).mockReturnValue(locales);
  expect(getAppLanguage(setting)).toBe(expected);
});
