import { makeBankAccount, makeUser } from '@server/store/records';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { navigationRef } from '@/shell/routing/navigationRef';
import { openApp } from '@/testing/openApp';

// The lists tab fetches the accounts too.
const faults = [{ path: '/api/financial_accounts', status: 500, times: 99 } as const];

test('a failed fetch does not ask the user to pay for verifying their account again', async () => {
  const user = makeUser();
  const { server } = await openApp({ user, financialAccounts: [makeBankAccount(user)], faults });
  navigationRef.navigate('FinancialAccounts');

  const retry = await screen.findByRole('button', { name: 'Tap to retry' });
  expect(screen.queryByText('Verify with iDEAL')).toBeNull();

  server.faults.length = 0;
  fireEvent.press(retry);
  expect(await screen.findByText('NL••INGB••••••1234')).toBeOnTheScreen();
});

test('the visit after a failed fetch does not ask for that either', async () => {
  const user = makeUser();
  const { server } = await openApp({ user, financialAccounts: [makeBankAccount(user)], faults });
  navigationRef.navigate('FinancialAccounts');
  await screen.findByRole('button', { name: 'Tap to retry' });

  server.faults.length = 0;
  act(() => navigationRef.navigate('FinancialAccountsModal'));
  expect(screen.queryByText('Verify with iDEAL')).toBeNull();
  expect(await screen.findByText('NL••INGB••••••1234')).toBeOnTheScreen();
});
