import { NavigationContainer } from '@react-navigation/native';
import type { Records } from '@server/store/database';
import { euros, makeBankAccount, makePayPalAccount, makeUser } from '@server/store/records';
import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Pressable } from 'react-native';
import { Provider } from 'react-redux';
import type { User } from '@/api/records/users';
import { showPlatformAlert } from '@/platform/views/alert';
import { NotificationToast } from '@/shell/toasts/NotificationToast';
import { NotificationToastProvider } from '@/shell/toasts/NotificationToastProvider';
import { updateAppSettings } from '@/state/slices/appSettings';
import { lastAlert } from '@/testing/alerts';
import { startApp } from '@/testing/startApp';
import { withStore } from '@/testing/withStore';
import { getPublicProfileContainerThunk } from './publicProfiles';
import { usePaymentDialog } from './usePaymentDialog';
import { usePaymentMethodSheet } from './usePaymentMethodSheet';

type Accounts = (noor: User, ben: User) => Records['financialAccounts'];

async function start(accounts: Accounts, { isSignedIn = true } = {}) {
  // Every alert is closed at once, with its first button.
  jest.mocked(showPlatformAlert).mockReset();
  jest.mocked(showPlatformAlert).mockImplementation(({ buttons }) => buttons[0]?.onPress?.());
  const [noor, ben] = [makeUser(), makeUser()];
  const { server, store } = await startApp({
    user: isSignedIn ? noor : null,
    users: [ben],
    financialAccounts: accounts(noor, ben),
  });
  const dialog = renderHook(usePaymentDialog, {
    wrapper: ({ children }: PropsWithChildren) => (
      <Provider store={store}>
        <NotificationToastProvider>
          <NavigationContainer>{children}</NavigationContainer>
          <NotificationToast />
        </NotificationToastProvider>
      </Provider>
    ),
  }).result.current;
  const payee = { userId: ben.id, name: 'Benjamin the Magnificent', amount: euros(500) };
  return { server, store, dialog, payee };
}

const cases: [string, 'Ideal' | 'PayPal', Accounts, RegExp | undefined][] = [
  ['to a bank account', 'Ideal', (_, ben) => [makeBankAccount(ben)], undefined],
  ['to PayPal only', 'Ideal', (_, ben) => [makePayPalAccount(ben)], /Benjamin the Mag can.*bank/],
  [
    'between two accounts',
    'PayPal',
    (...both) => both.map((one) => makePayPalAccount(one)),
    undefined,
  ],
  ['without an own account', 'PayPal', (_, ben) => [makePayPalAccount(ben)], /connect your PayPal/],
  ['to no account', 'PayPal', (noor) => [makePayPalAccount(noor)], /her to connect a PayPal/],
];

test.each(cases)('a payment %s with %s', async (_, route, accounts, objection) => {
  const { server, dialog, payee } = await start(accounts);
  const canPay = await act(() => dialog.checkPaymentMethod(route, payee, jest.fn()));
  expect(canPay).toBe(!objection);
  expect(jest.mocked(showPlatformAlert).mock.calls.map(([{ message }]) => message)).toEqual(
    objection ? [expect.stringMatching(objection)] : [],
  );
  expect(server.mails.size).toBe(0);
});

test('for a payee without an account, no reminder is offered', async () => {
  const { dialog, payee } = await start(() => []);
  const unknown = { ...payee, userId: '' };
  expect(await act(() => dialog.checkPaymentMethod('Ideal', unknown, jest.fn()))).toBe(false);
  expect(lastAlert().message).toMatch(/can't pay an anonymous member/);
});

test.each([
  ['was sent', 'Request sent to Benjamin the Magnificent', undefined],
  [
    'was answered with 200 instead of 201',
    'Request sent to Benjamin the Magnificent',
    { status: 200, body: {} },
  ],
  [
    "got a hotel's sign-in page for an answer",
    "Can't establish connection.",
    { status: 200, body: '<h1>Welcome</h1>' },
  ],
  [
    'was refused with an empty message',
    'Something went wrong',
    { status: 422, body: { message: '' } },
  ],
] as const)('a reminder that %s shows "%s"', async (_, toast, answer) => {
  const { server, dialog, payee } = await start(() => []);
  // The second button sends the reminder.
  jest.mocked(showPlatformAlert).mockImplementation(({ buttons }) => buttons[1]?.onPress?.());
  if (answer) server.faults.push({ path: '/api/reminders', ...answer });
  await act(() => dialog.checkPaymentMethod('Ideal', payee, jest.fn()));
  expect(await screen.findByText(toast)).toBeOnTheScreen();
});

test('a visitor is not offered to send a reminder', async () => {
  const { dialog, payee } = await start(() => [], { isSignedIn: false });
  expect(await act(() => dialog.checkPaymentMethod('Ideal', payee, jest.fn()))).toBe(false);
  expect(lastAlert().buttons.map(({ text }) => text)).toEqual(['OK']);
});

test("a check whose request fails doesn't claim that the beneficiary can't be paid", async () => {
  const { server, store, dialog, payee } = await start((_, ben) => [makeBankAccount(ben)]);
  // Their avatar has been shown, so the profile is stored, but without the payment methods.
  await store.dispatch(getPublicProfileContainerThunk(payee.userId));
  server.faults.push({ path: '/api/public_profiles', status: 503, times: 99 });
  expect(await act(() => dialog.checkPaymentMethodsForBeneficiary(payee))).toBe(false);
  expect(await act(() => dialog.checkPaymentMethod('Ideal', payee, jest.fn()))).toBe(false);
  expect(showPlatformAlert).not.toHaveBeenCalled();
  expect(await screen.findByText("Can't establish connection.")).toBeOnTheScreen();
});

function PayButton({ onChosen }: { onChosen: (route?: string) => void }) {
  const { paymentMethodSheet, choosePaymentMethod } = usePaymentMethodSheet();
  return (
    <>
      <Pressable testID="pay" onPress={() => choosePaymentMethod().then(onChosen)} />
      {paymentMethodSheet}
    </>
  );
}

test.each([
  ['PayPal', 'PayPal'],
  ['Cancel', undefined],
])('with iDEAL switched off, "%s" in the sheet chooses %s', async (label, route) => {
  const { store } = await startApp();
  store.dispatch(updateAppSettings({ hasIdealEnabled: false }));
  const onChosen = jest.fn();
  render(<PayButton onChosen={onChosen} />, withStore(store));
  fireEvent.press(screen.getByTestId('pay'));
  expect(screen.queryByText('iDEAL')).toBeNull();
  fireEvent.press(screen.getByText(label));
  await waitFor(() => expect(onChosen).toHaveBeenCalledWith(route));
});
