import {
  dateToShortIsoString,
  parseDate,
  shortIsoStringToDate,
  shortIsoStringToIso,
} from './dates';

const firstOfMarch = new Date(2024, 2, 1);

test.each([
  ['a date-only string is local midnight', '2024-03-01', firstOfMarch],
  ['an ISO timestamp keeps its time', '2024-03-01T10:00:00Z', new Date(Date.UTC(2024, 2, 1, 10))],
  ['a number is milliseconds since 1970', 0, new Date('1970-01-01T00:00:00Z')],
  ['a Date is returned unchanged', firstOfMarch, firstOfMarch],
])('%s', (_, value, expected) => {
  expect(parseDate(value)).toEqual(expected);
});

test('shortIsoStringToDate ignores the time part', () => {
  expect(shortIsoStringToDate('2024-03-01T23:59:59Z')).toEqual(firstOfMarch);
});

test.each([
  ['just after midnight', new Date(2024, 2, 2, 0, 30)],
  ['just before midnight', new Date(2024, 2, 2, 23, 30)],
])('dateToShortIsoString returns the local day %s', (_, date) => {
  expect(dateToShortIsoString(date)).toBe('2024-03-02');
});

test('a calendar day becomes midnight UTC', () => {
  expect(shortIsoStringToIso('2024-03-01')).toBe('2024-03-01T00:00:00.000Z');
});
