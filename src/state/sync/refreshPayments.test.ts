import { makeUser } from '@server/store/records';
import { startApp } from '@/testing/startApp';
import { updateUser } from '../slices/user';
import { refreshPaymentsThunk } from './refreshPayments';

test.each([
  ['confirmed', 'Mila'],
  ['unconfirmed', 'Noor'],
] as const)('refreshing a user who is now %s keeps them signed in', async (state, first_name) => {
  const user = makeUser({ first_name: 'Noor' });
  const { server, store } = await startApp({ user });
  server.users.change(user.id, { state, first_name: 'Mila' });
  await store.dispatch(refreshPaymentsThunk());
  expect(store.getState().user).toMatchObject({ state: 'confirmed', first_name });
});

test('a late response does not undo a change that was made meanwhile', async () => {
  const user = makeUser({ payment_onboarding_times_viewed: 0 });
  const { server, store } = await startApp({ user });
  server.users.change(user.id, { first_name: 'Mila' });
  const refresh = store.dispatch(refreshPaymentsThunk());
  store.dispatch(updateUser({ payment_onboarding_times_viewed: 1 }));
  await refresh;
  expect(store.getState().user).toMatchObject({
    first_name: 'Mila',
    payment_onboarding_times_viewed: 1,
  });
});
