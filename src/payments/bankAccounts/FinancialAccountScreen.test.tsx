import { makeBankAccount, makeUser } from '@server/store/records';
import { fireEvent, screen } from '@testing-library/react-native';
import { navigationRef } from '@/shell/routing/navigationRef';
import { openApp } from '@/testing/openApp';

// The lists tab fetches the accounts too.
const faults = [{ path: '/api/financial_accounts', status: 500, times: 99 } as const];

test('an account that the store lacks is fetched, again after a failure', async () => {
  const user = makeUser();
  const account = makeBankAccount(user);
  const { server } = await openApp({ user, financialAccounts: [account], faults });
  navigationRef.navigate('FinancialAccount', { id: account.id });

  const retry = await screen.findByRole('button', { name: 'Tap to retry' });
  server.faults.length = 0;
  fireEvent.press(retry);
  expect(await screen.findByText('NL••INGB••••••1234')).toBeOnTheScreen();
  expect(screen.getByRole('switch')).toBeChecked();
});
