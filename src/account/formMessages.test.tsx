import { act, fireEvent, screen } from '@testing-library/react-native';
import { navigationRef } from '@/shell/routing/navigationRef';
import { openApp } from '@/testing/openApp';

const EMAIL = ['robin@mail,com', 'Email address is not valid.'] as const;
const PASSWORD = ['sharing', 'Password should at least have 8 characters.'] as const;
const link = { validationToken: 'token' };
const signedOut = { user: null };
const signedIn = {};

test.each([
  [
    'Email address',
    EMAIL,
    signedOut,
    () => navigationRef.navigate('SignedOut', { screen: 'Login' }),
  ],
  [
    'Password',
    PASSWORD,
    signedOut,
    () => navigationRef.navigate('SignedOut', { screen: 'NewPassword', params: link }),
  ],
  ['New email address', EMAIL, signedIn, () => navigationRef.navigate('ChangeEmail')],
  ['New password', PASSWORD, signedIn, () => navigationRef.navigate('ChangePassword')],
  ['New password', PASSWORD, signedIn, () => navigationRef.navigate('NewPassword', link)],
])('"%s" says why the button is grey, but not while it is first typed in', async (...row) => {
  const [label, [text, message], options, open] = row;
  await openApp(options);
  open();
  const field = await screen.findByLabelText(label);
  fireEvent(field, 'blur');
  fireEvent.changeText(field, text);
  await act(() => new Promise((resolve) => setTimeout(resolve, 600)));
  expect(screen.queryByText(message)).toBeNull();
  fireEvent(field, 'blur');
  await screen.findByText(message);
});
