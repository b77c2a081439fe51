import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { lockPortrait, unlockOrientation } from '@/platform/device/orientation';
import { OImage } from './OImage';

jest.mock('@/platform/device/orientation');
jest.useFakeTimers();

const photo = { uri: 'https://zelvanto.example/photo' };
const closeButton = () => screen.queryByRole('button', { name: 'Close' });

test('the orientation is unlocked only while a picture is open', () => {
  const { unmount } = render(
    <OImage aria-label="Dinner" largeImage={photo} showFullImageOnPress />,
  );
  fireEvent.press(screen.getByRole('button', { name: 'Dinner' }));
  expect(unlockOrientation).toHaveBeenCalledTimes(1);
  expect(lockPortrait).not.toHaveBeenCalled();

  fireEvent.press(screen.getByRole('button', { name: 'Close' }));
  act(() => jest.advanceTimersByTime(500));
  expect(closeButton()).toBeNull();
  expect(lockPortrait).toHaveBeenCalledTimes(1);

  fireEvent.press(screen.getByRole('button', { name: 'Dinner' }));
  unmount();
  expect(lockPortrait).toHaveBeenCalledTimes(2);
});

test('a picture is not cropped to the window while its size is unknown', () => {
  render(<OImage aria-label="Dinner" largeImage={photo} showFullImageOnPress />);
  fireEvent.press(screen.getByRole('button', { name: 'Dinner' }));
  expect(screen.getAllByLabelText('Dinner').at(-1)).toHaveProp('contentFit', 'contain');
});

test.each([
  ['on a phone', 1],
  ['in a browser', { uri: '/assets/fallback.svg', width: 120, height: 120 }],
])('a bundled picture does not open full screen %s', (_, source) => {
  const onPressNoImage = jest.fn();
  render(
    <OImage
      aria-label="Dinner"
      source={source}
      showFullImageOnPress
      onPressNoImage={onPressNoImage}
    />,
  );
  fireEvent.press(screen.getByRole('button', { name: 'Dinner' }));
  expect(onPressNoImage).toHaveBeenCalledTimes(1);
  expect(closeButton()).toBeNull();
});
