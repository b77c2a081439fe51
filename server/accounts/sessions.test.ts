import { apiClient } from '@/api/apiClient';
import { tokenAnswerShape } from '@/api/records/tokens';
import { startApp } from '@/testing/startApp';
import { makeUser } from '../store/records';
import { setPassword } from './accounts';
import { startSession } from './sessions';

const isWelcome = async (access_token: string) => {
  const headers = { Authorization: `Bearer ${access_token}` };
  return (await fetch(`${apiClient.endpoint}/users/current`, { headers })).ok;
};

const renew = async (refresh_token: string) => {
  const fields = { refresh_token, grant_type: 'refresh_token' };
  return (await apiClient.auth.request('/oauth/token', fields)).read(tokenAnswerShape);
};

test('after a token refresh, the old tokens work until the new ones are used', async () => {
  const user = makeUser();
  const { server } = await startApp({ user });
  const old = startSession(server, user.id);

  const lost = await renew(old.refresh_token);
  const received = await renew(old.refresh_token);
  expect(await isWelcome(lost.access_token)).toBe(false);
  expect(await isWelcome(old.id)).toBe(true);

  expect(await isWelcome(received.access_token)).toBe(true);
  expect(await isWelcome(old.id)).toBe(false);
  await expect(renew(old.refresh_token)).rejects.toMatchObject({ error: 'invalid_grant' });
});

test('an expired access token is rejected', async () => {
  const user = makeUser();
  const { server } = await startApp({ user });
  expect(await isWelcome(startSession(server, user.id, { lifetime: 0 }).id)).toBe(false);
});

test('a new password signs out all other devices', async () => {
  const user = makeUser();
  const { server } = await startApp({ user });
  const elsewhere = startSession(server, user.id);
  await setPassword(server, user.id, 'old-password');

  const passwords = { old_password: 'old-password', password: 'new-password' };
  await apiClient.patch(`/accounts/${user.id}`, { user: passwords });
  expect(await isWelcome(elsewhere.id)).toBe(false);
  await expect(apiClient.get('/users/current')).resolves.toBeDefined();
});
