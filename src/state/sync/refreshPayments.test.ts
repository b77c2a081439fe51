import { makeUser } from '@server/store/records';
import { startApp } from '@/testing/startApp';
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
