/*
 * Sends the image its error and load events by hand and checks when the initials show.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { ProfileImage } from './ProfileImage';

const avatar = (photo: string) => (
  <ProfileImage initials="AB" image={{ uri: `https://zelvanto.example/${photo}` }} />
);
const photo = () => screen.UNSAFE_getByType(Image);
const initials = () => screen.queryByText('AB', { includeHiddenElements: true });

test('initials stand in for a photo that loads or failed, and a later photo shows', () => {
  const { rerender } = render(avatar('broken'));
  expect(initials()).toBeTruthy();

  fireEvent(photo(), 'error');
  // The lookup throws if no Image is mounted, so this proves that the failed one was removed.
  expect(photo).toThrow();
  expect(initials()).toBeTruthy();

  // The new address has to clear the earlier failure, or there would be no Image to load.
  rerender(avatar('good'));
  fireEvent(photo(), 'load');
  expect(initials()).toBeNull();
});
