import { deviceLocales } from '@/platform/device/deviceLocale';
import { useLocale } from './useLocale';

test.each([
  ['en-GB', 12.5, '12.5'],
  ['nl-NL', 12.5, '12,5'],
  ['nl-NL', '1.234.5', '1,234.5'],
  ['nl-NL', '0', ''],
  ['nl-NL', 0, ''],
])('with the device locale %s, %s is formatted as "%s"', (languageTag, value, expected) => {
  jest.mocked(deviceLocales).mockReturnValueOnce([{ languageTag }] as never);
  expect(useLocale().localeValueWithoutZero(value)).toBe(expected);
});
