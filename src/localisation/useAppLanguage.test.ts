import { getLocales } from 'expo-localization';
import { deviceLocales } from '@/platform/device/deviceLocale';
import {
  deviceLocales as browserLocales,
  type DeviceLocale,
} from '@/platform/device/deviceLocale.web';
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

jest.mock('expo-localization');

test.each([
  ['zh-TW', 'zh-Hant'],
  ['zh-HK', 'zh-Hant'],
  ['zh-CN', 'zh'],
  ['en-US@posix', 'en'],
])('a browser set to %s shows %s', (languageTag, expected) => {
  const [languageCode, regionCode] = languageTag.split('-');
  const locale = { languageTag, languageCode, regionCode, languageScriptCode: null };
  jest.mocked(getLocales).mockReturnValue([locale as never]);
  jest.mocked(deviceLocales).mockImplementation(browserLocales);
  expect(getAppLanguage('auto')).toBe(expected);
});
