import { makeBankAccount, makeUser } from '@server/store/records';
import { fireEvent, screen } from '@testing-library/react-native';
import { navigationRef } from '@/shell/routing/navigationRef';
import { openApp } from '@/testing/openApp';

test('an account that the store lacks is fetched, again after a failure', async () => {
  const user = makeUser();
  const account = makeBankAccount(user);
  const { server } = await openApp({ user, financialAccounts: [account] });
  server.faults.push({ path: '/api/financial_accounts', status: 500 });
  navigationRef.navigate('FinancialAccount', { id: account.id });

  fireEvent.press(await screen.findByRole('button', { name: 'Tap to retry' }));
  expect(await screen.findByText('NL••INGB••••••1234')).toBeOnTheScreen();
  expect(screen.getByRole('switch')).toBeChecked();
});
