import { makeBankAccount, makeUser } from '@server/store/records';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { navigationRef } from '@/shell/routing/navigationRef';
import { openApp } from '@/testing/openApp';
import { getFinancialAccountsThunk } from '../financialAccounts';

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

test('the page of an account that is deleted on another device closes', async () => {
  const user = makeUser();
  const account = makeBankAccount(user);
  const { server, store } = await openApp({ user, financialAccounts: [account] });
  navigationRef.navigate('FinancialAccounts');
  navigationRef.navigate('FinancialAccount', { id: account.id });
  await screen.findByRole('switch');

  server.financialAccounts.delete(account.id);
  await store.dispatch(getFinancialAccountsThunk());
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('FinancialAccounts'));
});
