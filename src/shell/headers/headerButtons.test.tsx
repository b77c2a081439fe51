import { fireEvent, render, screen } from '@testing-library/react-native';
import { createHeaderLeftLabel, createHeaderRightLabel } from './headerButtons';

test.each([
  ['ready', {}, 1],
  ['disabled', { disabled: true }, 0],
])('pressing a header button that is %s', (_, state, presses) => {
  const onPress = jest.fn();
  const Save = createHeaderRightLabel('Save', { onPress, ...state });
  render(<Save />);
  fireEvent.press(screen.getByText('Save'));
  expect(onPress).toHaveBeenCalledTimes(presses);
});

test('a loading header button hides its label, so it cannot be pressed again', () => {
  const Save = createHeaderRightLabel('Save', { loading: true });
  render(<Save />);
  expect(screen.queryByText('Save')).toBeNull();
});

test('the left header button shows only when canGoBack is true', () => {
  const Cancel = createHeaderLeftLabel('Cancel', {});
  const { rerender } = render(<Cancel />);
  expect(screen.queryByText('Cancel')).toBeNull();
  rerender(<Cancel canGoBack />);
  expect(screen.getByText('Cancel')).toBeVisible();
});
