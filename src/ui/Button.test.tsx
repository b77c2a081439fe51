import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { openUrl } from '@/platform/links/openUrl';
import { Button, ButtonVariant } from './Button';

test('a press calls onPress, then opens the link', async () => {
  const onPress = jest.fn(() => expect(openUrl).not.toHaveBeenCalled());
  render(
    <Button variant={ButtonVariant.Primary} href="https://zelvanto.example" onPress={onPress}>
      Help
    </Button>,
  );
  fireEvent.press(screen.getByRole('link', { name: 'Help' }));
  expect(onPress).toHaveBeenCalled();
  await waitFor(() => expect(openUrl).toHaveBeenCalledWith('https://zelvanto.example'));
});

test('a loading button keeps its accessible name and ignores presses', () => {
  const onPress = jest.fn();
  render(
    <Button variant={ButtonVariant.Primary} loading onPress={onPress}>
      Save
    </Button>,
  );
  fireEvent.press(screen.getByRole('button', { name: 'Save', busy: true }));
  expect(onPress).not.toHaveBeenCalled();
});
