/*
 * Drives the calendar through its accessible roles and names: days are radios, months are buttons
 * and the shown month is the heading.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { deviceLocales } from '@/platform/device/deviceLocale';
import { MonthCalendar } from './MonthCalendar';

/**
 * Shared by all tests, though only the first one reads its calls.
 */
const onDateSelect = jest.fn();
const day = (name: string) => screen.getByRole('radio', { name });

test('opens on the chosen month, in weeks from Monday, and reports a day of another month', () => {
  render(<MonthCalendar currentDate="2024-03-31" onDateSelect={onDateSelect} />);
  expect(day('31 March 2024')).toBeChecked();
  // 1 March 2024 is a Friday, so the first week starts on the Monday before it, in February.
  expect(screen.getAllByRole('radio')[0]).toHaveAccessibleName('26 February 2024');

  fireEvent.press(screen.getByRole('button', { name: 'February 2024' }));
  expect(screen.getByRole('heading')).toHaveTextContent('February 2024');
  fireEvent.press(day('29 February 2024'));
  expect(onDateSelect.mock.calls).toEqual([['2024-02-29']]);
});

test('offers no day or month outside the limits', () => {
  // Without a currentDate the calendar starts from today, which the limits pull into March 2024
  // whenever the test runs.
  render(
    <MonthCalendar minimumDate="2024-03-10" maximumDate="2024-03-20" onDateSelect={onDateSelect} />,
  );
  expect(day('9 March 2024')).toBeDisabled();
  expect(day('10 March 2024')).toBeEnabled();
  expect(day('20 March 2024')).toBeEnabled();
  expect(day('21 March 2024')).toBeDisabled();
  expect(screen.getByRole('button', { name: 'April 2024' })).toBeDisabled();
});

test.each([
  ['0000-01-01', 'January 1'],
  ['9999-12-31', 'December 9998'],
])('opens as near to %s as it can', (currentDate, month) => {
  render(<MonthCalendar currentDate={currentDate} onDateSelect={onDateSelect} />);
  expect(screen.getByRole('heading')).toHaveTextContent(month);
  // Six weeks of seven days, even at the ends of the range.
  expect(screen.getAllByRole('radio')).toHaveLength(42);
});

// Persian locales use the Persian calendar by default, so the second row fails if the names are
// not requested in the Gregorian one.
test.each([
  ['de-DE', 'März 2024', 'Mo'],
  ['fa-IR', 'مارس ۲۰۲۴', 'دوشنبه'],
])('names Gregorian months and weekdays for a device in %s', (languageTag, month, monday) => {
  const locale = { languageTag, languageCode: null, languageScriptCode: null, regionCode: null };
  jest.mocked(deviceLocales).mockReturnValueOnce([locale]);
  render(<MonthCalendar currentDate="2024-03-10" onDateSelect={onDateSelect} />);
  expect(screen.getByRole('heading')).toHaveTextContent(month);
  // The row of weekdays is hidden from screen readers, so the query has to include hidden
  // elements.
  expect(screen.getByText(monday, { includeHiddenElements: true })).toBeTruthy();
});
