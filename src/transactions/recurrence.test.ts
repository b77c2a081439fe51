import { dateToShortIsoString } from '@/api/dates';
import { translate } from '@/localisation/i18n';
import {
  isRecurring,
  nextOccurrence,
  reminderOffsetTranslationKey,
  repeatTranslationKey,
} from './recurrence';

test.each([
  ['is tomorrow at the earliest', 'daily', '2024-03-01', '2024-03-10', '2024-03-11'],
  ['is never the date itself', 'weekly', '2024-05-01', '2024-03-10', '2024-05-08'],
  ['skips every other week', 'biweekly', '2024-03-01', '2024-03-15', '2024-03-29'],
  ['falls on the last day of a short month', 'monthly', '2024-01-31', '2024-02-01', '2024-02-29'],
  ['returns to the 31st afterwards', 'monthly', '2023-01-31', '2023-02-28', '2023-03-31'],
  ['is found years later', 'monthly', '2021-03-05', '2024-03-10', '2024-04-05'],
  ['of a leap day is 28 February', 'yearly', '2024-02-29', '2024-03-10', '2025-02-28'],
  ['is not looked for after ten years of days', 'daily', '2013-03-01', '2024-03-10', undefined],
  ['does not exist without repetition', 'never', '2024-03-01', '2024-03-10', undefined],
] as const)('the next occurrence %s', (_, frequency, date, today, expected) => {
  const next = nextOccurrence(frequency, date, today);
  expect(next && dateToShortIsoString(next)).toBe(expected);
});

test.each([
  [{ frequency: 'weekly' }, true],
  [{ frequency: 'never' }, false],
  [{}, false],
  [null, false],
] as const)('the task %j is recurring: %s', (task, expected) => {
  expect(isRecurring(task)).toBe(expected);
});

test('a repetition or reminder that only the server knows is called unknown', () => {
  expect(translate(repeatTranslationKey('quarterly' as 'yearly'))).toBe('Unknown');
  expect(translate(reminderOffsetTranslationKey('one_hour' as 'one_day'))).toBe('Unknown');
});
