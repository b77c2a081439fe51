import { fireEvent, render, screen } from '@testing-library/react-native';
import { createHeaderLeftLabel, createHeaderRightLabel } from './headerButtons';

test.each([
  ['ready', {}, 1],
  ['not allowed yet', { disabled: true }, 0],
])('a header button that is %s', (_, state, presses) => {
  const onPress = jest.fn();
  const Save = createHeaderRightLabel('Save', { onPress, ...state });
  render(<Save />);
  fireEvent.press(screen.getByText('Save'));
  expect(onPress).toHaveBeenCalledTimes(presses);
});

test('a header button can not be pressed again while its work goes on', () => {
  const Save = createHeaderRightLabel('Save', { loading: true });
  render(<Save />);
  expect(screen.queryByText('Save')).toBeNull();
});

test('the way back is there only where one can go back', () => {
  const Cancel = createHeaderLeftLabel('Cancel', {});
  const { rerender } = render(<Cancel />);
  expect(screen.queryByText('Cancel')).toBeNull();
  rerender(<Cancel canGoBack />);
  expect(screen.getByText('Cancel')).toBeVisible();
});
