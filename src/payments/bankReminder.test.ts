import { isBankReminderDue } from './bankReminder';

const daysLater = (days: number, hour = 12) => new Date(2024, 0, 10 + days, hour).getTime();
const added = daysLater(0);

// Daylight saving time starts within these 181 days, so they are one hour short of 181 × 24 hours.
test.each([
  ['180 days after the account was added', daysLater(180), 0, false],
  ['one hour less than 181 days after the account was added', daysLater(181, 11), 0, false],
  ['181 days after the account was added', daysLater(181), 0, true],
  ['100 days after the last confirmation', daysLater(500), daysLater(400), false],
  ['181 days after the last confirmation', daysLater(581), daysLater(400), true],
])('whether the bank reminder is due %s', (_, now, confirmedAt, isDue) => {
  expect(isBankReminderDue(added, confirmedAt, now)).toBe(isDue);
});
