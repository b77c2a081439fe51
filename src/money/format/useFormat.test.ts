import type { ListMemberContainer } from '@/api/records/members';
import { translate } from '@/localisation/i18n';
import { AmountFormatSign, type AmountOptions, CurrencySymbolStyle } from './amounts';
import { currentIsoTime } from './dates';
import { createFormat } from './useFormat';

const english = createFormat('en', translate);
const dutch = createFormat('nl', translate);

const { ISO, HIDE } = CurrencySymbolStyle;
const { PREPEND } = AmountFormatSign;

// Intl puts non-breaking spaces between the number and the currency.
const plain = (text?: string) => text?.replace(/\s/g, ' ');

test.each<[string, number, AmountOptions | undefined, string, string]>([
  ['EUR', 123450, undefined, '€1,234.50', '€ 1.234,50'],
  ['EUR', 123450, { currencySymbol: ISO }, 'EUR 1,234.50', 'EUR 1.234,50'],
  ['EUR', 123450, { currencySymbol: HIDE }, '1,234.50', '1.234,50'],
  ['EUR', -1250, undefined, '-€12.50', '€ -12,50'],
  ['EUR', -1250, { sign: AmountFormatSign.HIDE }, '€12.50', '€ 12,50'],
  ['EUR', -1250, { sign: PREPEND }, '-€12.50', '-€ 12,50'],
  ['EUR', 1250, { sign: PREPEND }, '+€12.50', '+€ 12,50'],
  ['EUR', 0, { sign: PREPEND }, '€0.00', '€ 0,00'],
  ['EUR', 1250, { precision: 0 }, '€12.50', '€ 12,50'],
  ['EUR', 1250, { precision: 1 }, '€12.50', '€ 12,50'],
  ['USD', 108.345, { currencySymbol: ISO, precision: 6 }, 'USD 1.08345', 'USD 1,08345'],
  ['JPY', 1500, undefined, '¥1,500', 'JP¥ 1.500'],
  ['KWD', 1500, undefined, 'KWD 1.50', 'KWD 1,50'],
  ['KWD', 1234, undefined, 'KWD 1.234', 'KWD 1,234'],
  ['IDR', 12345, undefined, 'IDR 123', 'IDR 123'],
  ['XFC', 12, undefined, 'XFC 12', 'XFC 12'],
  ['ABC', 12, undefined, '', ''],
])('formatAmount of %s %d with %j', (currency, fractional, options, inEnglish, inDutch) => {
  const amount = { fractional, currency };
  expect(plain(english.formatAmount(amount, options))).toBe(inEnglish);
  expect(plain(dutch.formatAmount(amount, options))).toBe(inDutch);
});

test('Arabic amounts have their sign where the locale puts the minus', () => {
  const { formatAmount } = createFormat('ar', translate);
  const format = (fractional: number, sign?: AmountFormatSign) =>
    formatAmount({ fractional, currency: 'EUR' }, { sign });
  expect(format(-535, PREPEND)).toBe(format(-535));
  expect(format(535, PREPEND)).toBe(format(-535).replace('-', '+'));
  expect(format(0, PREPEND)).toBe(format(0));
});

test('an empty amount field shows a zero in the app language', () => {
  const placeholders = ['EUR', 'JPY', 'KWD'].map((code) => dutch.formatCurrencyPlaceholder(code));
  expect(placeholders).toEqual(['0,00', '0', '0,00']);
});

describe('dates and times', () => {
  const now = new Date(2024, 4, 15, 12);
  const MINUTE = 60_000;
  const HOUR = 60 * MINUTE;
  const DAY = 24 * HOUR;

  beforeEach(() => jest.useFakeTimers({ now }));
  afterEach(() => jest.useRealTimers());

  test('a date follows the device into another time zone', () => {
    const time = Date.UTC(2024, 4, 2, 22);
    expect(english.formatDate(time)).toBe('02/05/2024');
    const inAmsterdam = jest.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(-120);
    const text = english.formatDate(time);
    inAmsterdam.mockRestore();
    expect(text).toBe('03/05/2024');
  });

  test.each([
    ['30 seconds ahead', MINUTE / 2, 'Just now'],
    ['90 seconds ago', -1.5 * MINUTE, 'Just now'],
    ['2 minutes ago', -2 * MINUTE, '15 May'],
    ['a year ago', -366 * DAY, '15 May 2023'],
  ])('formatDateShort of %s', (_, distance, text) => {
    expect(english.formatDateShort(now.getTime() + distance)).toBe(text);
  });

  test('formatDateShort can include the current year', () => {
    expect(dutch.formatDateShort(now, false, false)).toBe('15 mei 2024');
  });

  test.each([
    ['5 minutes ago', -5 * MINUTE, 'in 10 minutes'],
    ['7 minutes', 7 * MINUTE, 'in 10 minutes'],
    ['30 minutes', 30 * MINUTE, 'in an hour'],
    ['11 hours', 11 * HOUR, 'Today'],
    ['12 hours, at midnight', 12 * HOUR, 'Tomorrow'],
    ['35 hours', 35 * HOUR, 'Tomorrow'],
    ['36 hours, at midnight', 36 * HOUR, 'in 2 days'],
    ['59 hours', 59 * HOUR, 'in 2 days'],
    ['60 hours, at midnight', 60 * HOUR, undefined],
  ])('formatDateToGo of %s', (_, distance, text) => {
    expect(english.formatDateToGo(now.getTime() + distance)).toBe(text);
  });

  test.each([
    [
      'the hour before midnight',
      new Date(2024, 4, 15, 23, 30),
      new Date(2024, 4, 16, 0, 15),
      'in an hour',
    ],
    ['a day of 23 hours', new Date(2024, 2, 10, 0, 30), new Date(2024, 2, 11, 0, 10), 'Tomorrow'],
    ['a day of 25 hours', new Date(2024, 10, 3, 0, 10), new Date(2024, 10, 3, 23, 50), 'Today'],
  ])('formatDateToGo on %s', (_, time, arrival, text) => {
    jest.setSystemTime(time);
    expect(english.formatDateToGo(arrival)).toBe(text);
  });

  test.each([
    ['2024-05-15', 'Today'],
    ['2024-05-14', 'Yesterday'],
    ['2024-05-16', 'do 16 mei'],
    ['2023-12-31', 'zo 31 dec 2023'],
  ])('formatDateToAgo of %s', (day, text) => {
    expect(dutch.formatDateToAgo(day)).toBe(text);
  });

  test.each([
    ['US', '5/15/2024, 12:00 PM'],
    ['NL', '15/05/2024, 12:00'],
    ['BR, without an English of its own', '15/05/2024, 12:00'],
    [null, '15/05/2024, 12:00'],
  ])('English dates and times on a device of the region %s', (region, text) => {
    const regionCode = region?.slice(0, 2) ?? null;
    jest.isolateModules(() => {
      const { deviceLocales } = require('@/platform/device/deviceLocale');
      const { formatDateTimeToString } = require('./useFormat').createFormat('en', translate);
      const locales = [{ languageTag: 'nl', languageCode: 'nl', regionCode }];
      deviceLocales.withImplementation(
        () => locales,
        () => expect(plain(formatDateTimeToString(now))).toBe(text),
      );
    });
  });

  test.each([
    ['61 hours', 61 * HOUR, '3 days'],
    ['47 hours', 47 * HOUR, '1 day'],
    ['2 hours ago', -2 * HOUR, '2 hours'],
    ['30 minutes', 30 * MINUTE, '30 minutes'],
    ['0 seconds', 0, '1 minute'],
  ])('formatDateToDaysAgo of %s', (_, distance, text) => {
    expect(english.formatDateToDaysAgo(now.getTime() + distance)).toBe(text);
  });

  test.each([0, 'no time'])('a missing or invalid time (%s) has no text', (time) => {
    const { formatDate, formatDateShort, formatDateToAgo, formatDateToActive } = english;
    const { formatDateTimeToString, formatFullDateTimeToString } = english;
    const formats = [formatDate, formatDateShort, formatDateToAgo, formatDateToActive];
    for (const format of [...formats, formatDateTimeToString, formatFullDateTimeToString]) {
      expect(format(time)).toBe('');
    }
  });

  test('formats dates, times of day and the UTC offset', () => {
    expect(plain(english.formatDateTimeToString(now))).toBe('15/05/2024, 12:00');
    expect(plain(dutch.formatFullDateTimeToString(now))).toBe('15 mei 2024, 12:00');
    expect(dutch.formatExpiresAt('2024-05-15')).toBe('15 mei');
    expect(dutch.formatDateToActive('2022-05-14')).toBe('14-5-2022');
    expect(currentIsoTime()).toMatch(/^12:00:00[+-]\d\d:\d\d$/);
  });
});

test.each([
  [[], '', '', ''],
  [['Ann'], 'Ann is already on this list', 'Ann is now on this list', 'Ann'],
  [
    ['Ann', 'Bob', 'Cy'],
    'Ann, Bob and Cy are already on this list.',
    'Ann, Bob and Cy are now on this list',
    'Ann, Bob, Cy',
  ],
  [
    ['A', 'B', 'C', 'D', 'E', 'F'],
    'A, B, C, D, E and 1 others are already on this list.',
    'A, B, C, D, E and 1 others are now on this list',
    'A, B, C, D, E and 1 more',
  ],
])('joins the member names %j', (names, onList, invited, joined) => {
  const members = names.map((nickname) => ({ member: { nickname } }) as ListMemberContainer);
  expect(english.formatMemberNames(members)).toBe(onList);
  expect(english.formatListInviteMemberNames(members)).toBe(invited);
  expect(english.joinNames(names)).toBe(joined);
  expect(english.formatSettleMemberNames(0, members)).toBe(joined);
});

test('names in Hebrew keep their places among others', () => {
  const names = ['נח', 'Ann', 'פריה'];
  const members = names.map((nickname) => ({ member: { nickname } }) as ListMemberContainer);
  const joined = '\u200e\u2068נח\u2069, Ann, \u200e\u2068פריה\u2069';
  expect(english.joinNames(names)).toBe(joined);
  expect(english.formatSettleMemberNames(0, members)).toBe(joined);
});

test('members whose names are unknown are counted', () => {
  const ann = { member: { nickname: 'Ann' } } as ListMemberContainer;
  expect(english.formatSettleMemberNames(2, [ann])).toBe('Ann and 2 more');
});
