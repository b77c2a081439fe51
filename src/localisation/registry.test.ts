import { getIETFLanguageTag } from './registry';

test.each([
  ['a script that has a catalogue', 'zh-Hant-TW', 'zh', 'TW', 'Hant', 'zh-Hant'],
  ['a script without a catalogue', 'zh-Hans-CN', 'zh', 'CN', 'Hans', 'zh'],
  ['no script', 'zh-TW', 'zh', 'TW', '', 'zh'],
  ['a region that has a catalogue', 'pt-BR', 'pt', 'BR', '', 'pt-BR'],
  ['a lower-case region', 'pt-br', 'pt', 'BR', '', 'pt-BR'],
  ['a region without a catalogue', 'pt-AO', 'pt', 'AO', '', 'en'],
  ['a region that uses the base language', 'de-AT', 'de', 'AT', '', 'de'],
  ['no valid language tag', 'en_GB', 'de', 'CH', '', 'de'],
  ['an unknown language', 'sr-Latn-RS', 'sr', 'RS', 'Latn', 'en'],
])('the app language for a device with %s', (_, tag, language, country, script, expected) => {
  expect(getIETFLanguageTag(tag, language, country, script)).toBe(expected);
});
