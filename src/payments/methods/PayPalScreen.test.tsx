import { makePayPalAccount, makeUser } from '@server/store/records';
import { fireEvent, screen } from '@testing-library/react-native';
import { navigationRef } from '@/shell/routing/navigationRef';
import { openApp } from '@/testing/openApp';

test('a failed fetch does not ask the user to connect their account again', async () => {
  const user = makeUser();
  const { server } = await openApp({ user, financialAccounts: [makePayPalAccount(user)] });
  server.faults.push({ path: '/api/financial_accounts', status: 500 });
  navigationRef.navigate('PayPal');

  const retry = await screen.findByRole('button', { name: 'Tap to retry' });
  expect(screen.queryByRole('button', { name: /Connect/ })).toBeNull();

  fireEvent.press(retry);
  expect(await screen.findByText('PayPal account')).toBeOnTheScreen();
});
