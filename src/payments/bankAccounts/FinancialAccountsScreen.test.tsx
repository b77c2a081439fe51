import { makeBankAccount, makeUser } from '@server/store/records';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { openUrl } from '@/platform/links/openUrl';
import { navigationRef } from '@/shell/routing/navigationRef';
import { selectFinancialAccounts } from '@/state/slices/financialAccounts';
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

test('a second account appears soon after the return from the bank', async () => {
  const user = makeUser();
  const { server, store } = await openApp({ user, financialAccounts: [makeBankAccount(user)] });
  await waitFor(() => expect(selectFinancialAccounts(store.getState())).toHaveLength(1));

  const account_number = { prefix: 'BE**7340', last_4: '5678' };
  const due_at = Date.now() + 2000;
  server.financialAccounts.put(makeBankAccount(user, { state: 'pending', account_number, due_at }));
  navigationRef.navigate('FinancialAccountVerified', { orderStatusId: '50' });
  expect(await screen.findByText('BE••7340••••••5678')).toBeOnTheScreen();
  expect(screen.getByText('NL••INGB••••••1234')).toBeOnTheScreen();
});

test.each([
  ['closed', () => navigationRef.goBack(), false],
  ['covered and shown again', () => navigationRef.navigate('PaymentMethods'), true],
])("the bank's page does not open over other screens: %s", async (_, leave, opens) => {
  jest.mocked(openUrl).mockClear();
  const { server } = await openApp();
  navigationRef.navigate('FinancialAccounts');
  const verify = await screen.findByText('Verify with iDEAL');
  const path = '/api/financial_accounts/ideal_verifications';
  server.faults.push({ method: 'POST', path, delayMs: 300 });
  fireEvent.press(verify);
  await waitFor(() => expect(server.faults).toEqual([]));
  act(leave);
  await waitFor(() => expect(server.requests.find((one) => one.path === path)?.status).toBe(201));
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  expect(openUrl).not.toHaveBeenCalled();

  if (navigationRef.canGoBack()) navigationRef.goBack();
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  expect(openUrl).toHaveBeenCalledTimes(opens ? 1 : 0);
});
