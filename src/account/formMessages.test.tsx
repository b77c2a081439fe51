import { makeUser } from '@server/store/records';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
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

test('the address of a password reset replaces a mistyped one, and the message about it', async () => {
  const email = 'robin@mail.com';
  await openApp({ user: null, users: [makeUser({ email })] });
  navigationRef.navigate('SignedOut', { screen: 'Login' });
  const field = await screen.findByLabelText('Email address');
  fireEvent.changeText(field, EMAIL[0]);
  fireEvent(field, 'blur');
  await screen.findByText(EMAIL[1]);

  fireEvent.press(screen.getByText('Forgot password?'));
  await screen.findByRole('button', { name: 'Send' });
  fireEvent.changeText(screen.getByLabelText('Email address'), email);
  fireEvent.press(screen.getByRole('button', { name: 'Send' }));
  await waitFor(() =>
    expect(navigationRef.getCurrentRoute()?.name).toBe('ForgotPasswordCheckEmail'),
  );
  navigationRef.goBack();
  await screen.findByDisplayValue(email);
  expect(screen.queryByText(EMAIL[1])).toBeNull();
});
