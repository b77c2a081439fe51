import { recurringTaskView, toRecurringTask } from './recurringTasks';

afterEach(() => jest.useRealTimers());

test.each([
  ['daily', '2024-03-20', '2024-03-21'],
  ['biweekly', '2024-05-01', '2024-05-15'],
  ['monthly', '2024-01-31', '2024-03-31'],
  ['yearly', '2020-02-29', '2025-02-28'],
] as const)('on 20 March 2024, a %s task from %s is due next on %s', (frequency, day, next) => {
  jest.useFakeTimers({ now: new Date('2024-03-20T18:00:00') });
  const typed = { frequency, execute_at: '12:00:00', reminder_offset: 'remind_never' } as const;
  const task = recurringTaskView(toRecurringTask('rent', day, typed));
  expect(task?.next_occurrence_at).toBe(Date.parse(`${next}T12:00:00`) / 1000);
});
