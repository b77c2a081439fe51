import { isBankReminderDue } from './bankReminder';

const daysLater = (days: number, hour = 12) => new Date(2024, 0, 10 + days, hour).getTime();
const added = daysLater(0);

// The clocks skip an hour in March, so that 181 days after noon it is noon an hour early.
test.each([
  ['180 days after the account was added', daysLater(180), 0, false],
  ['181 days after it, less an hour', daysLater(181, 11), 0, false],
  ['181 days after it', daysLater(181), 0, true],
  ['100 days after the last answer', daysLater(500), daysLater(400), false],
  ['181 days after the last answer', daysLater(581), daysLater(400), true],
])('%s', (_, now, confirmedAt, isDue) => {
  expect(isBankReminderDue(added, confirmedAt, now)).toBe(isDue);
});
