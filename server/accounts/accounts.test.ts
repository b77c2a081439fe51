import { apiCalls } from '@/api/apiCalls';
import { apiClient } from '@/api/apiClient';
import { startApp } from '@/testing/startApp';
import { makeList, makeMember, makeMemberOf, makeUser } from '../store/records';
import { startSession } from './sessions';

const tokenIn = (link = '') => link.split('/').find((part) => part.length > 30) ?? '';

test('signing in requires confirming the email address by a single-use link', async () => {
  const { server } = await startApp({ user: null });
  const person = ['Bo', 'Smit', 'bo@example.com', 'a-password'] as const;
  await apiCalls.createUser(...person, false);
  const signIn = () =>
    apiClient.auth.loginWithPassword('bo@example.com', 'a-password', apiCalls.userOfToken);
  await expect(signIn()).rejects.toMatchObject({
    errors: { sign_in_error: ['sign_in_error_account_unconfirmed'] },
  });

  const [mail] = server.mails.where();
  const token = tokenIn(mail?.link);
  expect(await apiCalls.postConfirmationByTokenApi(token)).toBe(true);
  await signIn();
  const again = apiCalls.postConfirmationByTokenApi(token);
  await expect(again).rejects.toMatchObject({ errors: { token: [expect.any(String)] } });
});

test('an invitation token confirms only the email address that it was sent to', async () => {
  const host = makeUser();
  const list = makeList();
  const guest = makeMember({ list_id: list.id, nickname: 'Bo' });
  const members = [makeMemberOf(list, host), guest];
  const { server } = await startApp({ user: host, lists: [list], members });
  await apiCalls.updateMemberInvitation(guest.id, 'bo@example.com');
  const token = tokenIn(server.mails.where()[0]?.link);

  const register = (email: string) =>
    apiCalls.createUserWithInvitation('Bo', 'Smit', email, 'a-password', false, token);
  const inState = (state: string) => ({ current_user: { state } });
  expect(await register('other@example.com')).toMatchObject(inState('unconfirmed'));
  expect(await register('bo@example.com')).toMatchObject(inState('confirmed'));
});

test('a password reset by mail signs out only the other devices', async () => {
  const user = makeUser();
  const { server } = await startApp({ user });
  const elsewhere = startSession(server, user.id);
  await apiCalls.forgotPasswordApi(user.email);
  const token = tokenIn(server.mails.where()[0]?.link);
  expect(await apiCalls.resetPasswordApi('a-new-password', token)).toBe(true);
  expect(server.sessions.find(elsewhere.id)).toBeUndefined();
  await expect(apiCalls.currentUser()).resolves.toMatchObject({ current_user: { id: user.id } });

  await apiClient.auth.loginWithPassword(user.email, 'a-new-password', apiCalls.userOfToken);
  await expect(apiCalls.resetPasswordApi('another-password', token)).rejects.toMatchObject({
    errors: { token: [expect.any(String)] },
  });
});
