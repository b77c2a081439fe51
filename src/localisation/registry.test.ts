import { getIETFLanguageTag } from './registry';

test.each([
  ['a script of its own', 'zh-Hant-TW', 'zh', 'TW', 'Hant', 'zh-Hant'],
  ['a script without a catalogue', 'zh-Hans-CN', 'zh', 'CN', 'Hans', 'zh'],
  ['no script', 'zh-TW', 'zh', 'TW', '', 'zh'],
  ['a region of its own', 'pt-BR', 'pt', 'BR', '', 'pt-BR'],
  ['a region in small letters', 'pt-br', 'pt', 'BR', '', 'pt-BR'],
  ['a region without a catalogue', 'pt-AO', 'pt', 'AO', '', 'en'],
  ['a region that speaks the common form', 'de-AT', 'de', 'AT', '', 'de'],
  ['no tag', 'en_GB', 'de', 'CH', '', 'de'],
  ['an unknown language', 'sr-Latn-RS', 'sr', 'RS', 'Latn', 'en'],
])('a device with %s', (_, tag, language, country, script, expected) => {
  expect(getIETFLanguageTag(tag, language, country, script)).toBe(expected);
});
