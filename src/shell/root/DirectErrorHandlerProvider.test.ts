import { hashPassword } from '@server/accounts/passwordHash';
import { makeUser } from '@server/store/records';
import { signInWithPasswordThunk } from '@/account/thunks';
import { apiClient } from '@/api/apiClient';
import { openApp } from '@/testing/openApp';

test('a 401 of another request does not interrupt a sign-in', async () => {
  const noor = makeUser();
  const { server, store } = await openApp({ user: null, users: [noor] });
  server.accounts.change(noor.id, { password_hash: await hashPassword('correct-horse') });
  server.faults.push({ path: '/oauth/token', delayMs: 500 });

  const signIn = store.dispatch(signInWithPasswordThunk(noor.email, 'correct-horse'));
  await expect(apiClient.get('/lists', { retryOn: undefined })).rejects.toThrow('401');
  await signIn;
  expect(store.getState().user.id).toBe(noor.id);
});
