import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { Pressable, View } from 'react-native';
import { ProfileImage } from './ProfileImage';

jest.useFakeTimers();

const avatar = (photo: string) => (
  <ProfileImage initials="AB" image={{ uri: `https://zelvanto.example/${photo}` }} />
);
const photo = () => screen.UNSAFE_getByType(Image);
const initials = () => screen.queryByText('AB', { includeHiddenElements: true });

test('initials show while a photo loads or after it failed, until a new photo has loaded', () => {
  const { rerender } = render(avatar('broken'));
  expect(initials()).toBeTruthy();

  fireEvent(photo(), 'error');
  expect(photo).toThrow();
  expect(initials()).toBeTruthy();

  rerender(avatar('good'));
  fireEvent(photo(), 'load');
  expect(initials()).toBeNull();
});

test('a press opens the photo full screen with portal, and goes to the parent row without', () => {
  jest.spyOn(View.prototype, 'measure').mockImplementation((done) => done(0, 0, 50, 50, 20, 99));
  const onPressRow = jest.fn();
  const row = (portal: boolean) => (
    <Pressable onPress={onPressRow}>
      <ProfileImage
        initials="AB"
        image={{ uri: 'https://zelvanto.example/small' }}
        largeImage={{ uri: 'https://zelvanto.example/large' }}
        portal={portal}
      />
    </Pressable>
  );
  const { rerender } = render(row(false));
  fireEvent.press(photo());
  expect(onPressRow).toHaveBeenCalledTimes(1);

  rerender(row(true));
  fireEvent.press(photo());
  expect(onPressRow).toHaveBeenCalledTimes(1);
  const pictures = screen.UNSAFE_getAllByType(Image).map(({ props }) => props.source.uri);
  expect(pictures).toEqual(['https://zelvanto.example/small', 'https://zelvanto.example/large']);
  fireEvent.press(screen.getByRole('button', { name: 'Close' }));
  act(() => jest.advanceTimersByTime(500));
  expect(screen.queryByRole('button', { name: 'Close' })).toBeNull();
});
