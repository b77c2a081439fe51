import { fireEvent, render, screen } from '@testing-library/react-native';
import { createHeaderLeftLabel, createHeaderRightLabel } from './headerButtons';

test.each([
  ['ready', {}, 1],
  ['disabled', { disabled: true }, 0],
  ['loading', { loading: true }, 0],
])('pressing a header button that is %s', (_, state, presses) => {
  const onPress = jest.fn();
  const Save = createHeaderRightLabel('Save', { onPress, ...state });
  render(<Save />);
  fireEvent.press(screen.getByRole('button', { name: 'Save' }));
  expect(onPress).toHaveBeenCalledTimes(presses);
});

test('the left header button shows only when canGoBack is true', () => {
  const Cancel = createHeaderLeftLabel('Cancel', {});
  const { rerender } = render(<Cancel />);
  expect(screen.queryByText('Cancel')).toBeNull();
  rerender(<Cancel canGoBack />);
  expect(screen.getByText('Cancel')).toBeVisible();
});
