import { makePayPalAccount, makeUser } from '@server/store/records';
import { fireEvent, screen } from '@testing-library/react-native';
import { navigationRef } from '@/shell/routing/navigationRef';
import { openApp } from '@/testing/openApp';

// The lists tab fetches the accounts too.
const faults = [{ path: '/api/financial_accounts', status: 500, times: 99 } as const];

test('a failed fetch does not ask the user to connect their account again', async () => {
  const user = makeUser();
  const { server } = await openApp({ user, financialAccounts: [makePayPalAccount(user)], faults });
  navigationRef.navigate('PayPal');

  const retry = await screen.findByRole('button', { name: 'Tap to retry' });
  expect(screen.queryByRole('button', { name: /Connect/ })).toBeNull();

  server.faults.length = 0;
  fireEvent.press(retry);
  expect(await screen.findByText('PayPal account')).toBeOnTheScreen();
});
