import { makeBankAccount, makeUser } from '@server/store/records';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { navigationRef } from '@/shell/routing/navigationRef';
import { openApp } from '@/testing/openApp';

test('a failed fetch does not ask the user to pay for verifying their account again', async () => {
  const user = makeUser();
  const { server } = await openApp({ user, financialAccounts: [makeBankAccount(user)] });
  server.faults.push({ path: '/api/financial_accounts', status: 500 });
  navigationRef.navigate('FinancialAccounts');

  const retry = await screen.findByRole('button', { name: 'Tap to retry' });
  expect(screen.queryByText('Verify with iDEAL')).toBeNull();

  fireEvent.press(retry);
  expect(await screen.findByText('NL••INGB••••••1234')).toBeOnTheScreen();
});

test('the visit after a failed fetch does not ask for that either', async () => {
  const user = makeUser();
  const { server } = await openApp({ user, financialAccounts: [makeBankAccount(user)] });
  server.faults.push({ path: '/api/financial_accounts', status: 500 });
  navigationRef.navigate('FinancialAccounts');
  await screen.findByRole('button', { name: 'Tap to retry' });

  act(() => navigationRef.navigate('FinancialAccountsModal'));
  expect(screen.queryByText('Verify with iDEAL')).toBeNull();
  expect(await screen.findByText('NL••INGB••••••1234')).toBeOnTheScreen();
});
