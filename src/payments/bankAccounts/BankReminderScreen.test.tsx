import { makeBankAccount, makeUser } from '@server/store/records';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { navigationRef } from '@/shell/routing/navigationRef';
import { openApp } from '@/testing/openApp';
import { getFinancialAccountsThunk } from '../financialAccounts';

test.each([
  ['My IBAN is correct', 'List'],
  ['Change', 'FinancialAccounts'],
])('"%s" answers the bank reminder and leads to %s', async (text, route) => {
  const user = makeUser();
  const { store } = await openApp({ user, financialAccounts: [makeBankAccount(user)] });
  await store.dispatch(getFinancialAccountsThunk());
  navigationRef.navigate('BankReminder');
  const button = await screen.findByText(text);
  expect(store.getState().appSettings.bankReminder).toBe(0);

  fireEvent.press(button);
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe(route));
  expect(store.getState().appSettings.bankReminder).toBeGreaterThan(0);
});
