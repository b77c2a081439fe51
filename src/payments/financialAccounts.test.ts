import { makeBankAccount, makePayPalAccount, makeUser } from '@server/store/records';
import { waitFor } from '@testing-library/react-native';
import { PAYMENT_METHOD_ALL, PAYMENT_METHOD_NONE } from '@/api/entities/paymentMethods';
import { selectFinancialAccounts } from '@/state/slices/financialAccounts';
import { getPublicProfileContainerByIdSelector } from '@/state/slices/publicProfiles';
import { startApp } from '@/testing/startApp';
import {
  getFinancialAccountsThunk,
  hasActiveFinancialAccountsThunk,
  patchFinancialAccountByIdThunk,
  revokeFinancialAccountByIdThunk,
} from './financialAccounts';
import { preparePaypalAccountForVerification } from './methods/preparePaypalAccount';
import { canReceive, getPublicProfileContainerThunk, shouldFetch } from './publicProfiles';
import { activeBankAccountSelector, activePaypalAccountSelector } from './selectors';

const user = makeUser();
const bank = makeBankAccount(user);

test('a typed IBAN receives money, but is no verified bank account', async () => {
  const typed = makeBankAccount(user, { payment_method: 'manual_iban' });
  const { store } = await startApp({ user, financialAccounts: [typed] });
  expect(await store.dispatch(hasActiveFinancialAccountsThunk('bank'))).toBe(false);
  expect(activeBankAccountSelector(store.getState())?.financial_account.id).toBe(typed.id);
});

test('PayPal is still connected after the preference was switched off and on again', async () => {
  const { store } = await startApp({ user, financialAccounts: [bank, makePayPalAccount(user)] });
  await store.dispatch(getFinancialAccountsThunk());
  await store.dispatch(patchFinancialAccountByIdThunk(bank.id, 'inactive'));
  await store.dispatch(patchFinancialAccountByIdThunk(bank.id, 'active'));
  await store.dispatch(getFinancialAccountsThunk());
  expect(activePaypalAccountSelector(store.getState())).toBeDefined();
});

test("the user's stored profile follows their accounts", async () => {
  const other = makeBankAccount(user, { state: 'inactive' });
  const { store } = await startApp({ user, financialAccounts: [other] });
  await store.dispatch(getPublicProfileContainerThunk(user.id, PAYMENT_METHOD_ALL));
  const isPayable = () =>
    canReceive(getPublicProfileContainerByIdSelector(store.getState(), user.id));
  expect(isPayable()).toBe(false);

  await store.dispatch(patchFinancialAccountByIdThunk(other.id, 'active'));
  await waitFor(() => expect(isPayable()).toBe(true));
  await store.dispatch(revokeFinancialAccountByIdThunk(other.id));
  await waitFor(() => expect(isPayable()).toBe(false));
});

test('deleting an account succeeds at the second try when the first response was lost', async () => {
  const { server, store } = await startApp({ user, financialAccounts: [bank] });
  await store.dispatch(getFinancialAccountsThunk());
  server.faults.push({ method: 'DELETE', drop: 'answer' });
  await expect(store.dispatch(revokeFinancialAccountByIdThunk(bank.id))).rejects.toThrow();
  await store.dispatch(revokeFinancialAccountByIdThunk(bank.id));
  expect(selectFinancialAccounts(store.getState())).toEqual([]);
});

test('connecting PayPal again goes on with the unfinished account', async () => {
  const { server, store } = await startApp({ user });
  server.faults.push({ method: 'POST', drop: 'answer' });
  await expect(store.dispatch(preparePaypalAccountForVerification())).rejects.toThrow();
  const { financial_account } = await store.dispatch(preparePaypalAccountForVerification());
  expect(financial_account.oauth_url).toContain('/paypal/sign-in/');
  expect(server.financialAccounts.size).toBe(1);
});

test.each([
  ['fresh, asked without methods', undefined, PAYMENT_METHOD_NONE, 1000, false],
  ['expired', undefined, PAYMENT_METHOD_NONE, 1001, true],
  ['stored without the methods asked for', undefined, PAYMENT_METHOD_ALL, 0, true],
  ['without an active method', { paypal: 'inactive' }, PAYMENT_METHOD_ALL, 0, true],
  ['with an active method', { paypal: 'active' }, PAYMENT_METHOD_ALL, 0, false],
] as const)('refetching a profile that is %s', (_, payment_methods, selection, now, expected) => {
  const { id, avatar } = user;
  const public_profile = { id, user_id: id, full_name: '', avatar, created_at: 0, payment_methods };
  expect(shouldFetch({ public_profile, cache_expires_at: 1000 }, selection, now)).toBe(expected);
});
