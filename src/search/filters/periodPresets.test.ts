/*
 * Checks the start dates of the four presets on days where counting back in months meets a shorter
 * month.
 */
import { shortIsoStringToDate } from '@/api/dates';
import { periodPresets } from './periodPresets';

// Six months before 31 March would be 31 September, so the last day, 30 September, is expected.
test.each([
  ['2024-03-31', ['2024-03-01', '2023-12-31', '2023-09-30', '2023-03-31']],
  ['2024-05-31', ['2024-05-01', '2024-02-29', '2023-11-30', '2023-05-31']],
  ['2024-02-29', ['2024-01-30', '2023-11-29', '2023-08-29', '2023-02-28']],
])('the periods up to %s start at local midnight of a day that exists', (today, starts) => {
  const presets = periodPresets(shortIsoStringToDate(today));
  expect(presets.map(({ period }) => period.from)).toEqual(starts.map(shortIsoStringToDate));
});
