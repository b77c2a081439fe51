import { hashPassword } from '@server/accounts/passwordHash';
import { makeUser } from '@server/store/records';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { ApiProvider } from '@/api/ApiProvider';
import { apiClient } from '@/api/apiClient';
import { getListsThunk } from '@/lists/thunks';
import { FirebaseProvider } from '@/shell/push/FirebaseProvider';
import { updateAppSettings } from '@/state/slices/appSettings';
import { addOrUpdateInviteToken } from '@/state/slices/listInvite';
import { updateSettings } from '@/state/slices/localSettings';
import { startApp } from '@/testing/startApp';
import { updateUserThunk } from './thunks';
import { useLogout } from './useLogout';
import { useUser } from './useUser';

const device = { id: 'phone', name: 'Phone' };

async function startAccount(options: Parameters<typeof startApp>[0]) {
  const app = await startApp(options);
  const wrapper = ({ children }: PropsWithChildren) => (
    <Provider store={app.store}>
      <ApiProvider api={apiClient}>
        <FirebaseProvider>{children}</FirebaseProvider>
      </ApiProvider>
    </Provider>
  );
  app.store.dispatch(updateSettings({ device }));
  const { result } = renderHook(() => ({ ...useUser(), ...useLogout() }), { wrapper });
  return {
    ...app,
    account: () => result.current,
    asked: () => app.server.requests.map(({ method, path }) => `${method} ${path}`),
  };
}

async function startSignedOut(state: 'confirmed' | 'unconfirmed' = 'confirmed') {
  const noor = makeUser({ state, email: 'noor@example.com' });
  const app = await startAccount({ user: null, users: [noor] });
  app.server.accounts.change(noor.id, { password_hash: await hashPassword('correct-horse') });
  return { ...app, noor };
}

test('signing in stores the user and resets the device registration', async () => {
  const { account, asked, noor, store } = await startSignedOut();
  await act(() => account().loginWithPassword('noor@example.com', 'correct-horse'));
  expect(store.getState()).toMatchObject({
    user: { id: noor.id },
    localSettings: {},
    appSettings: { lastLoginEmail: noor.email },
  });
  expect(store.getState().localSettings.device).toBeUndefined();
  expect(asked()).toEqual(['POST /oauth/token', 'GET /api/users/current']);
});

test('a rejected sign-in changes nothing', async () => {
  const { account, store } = await startSignedOut();
  await act(() =>
    expect(account().loginWithPassword('noor@example.com', 'wrong')).rejects.toMatchObject({
      errors: { sign_in_error: ['sign_in_error_invalid_password'] },
    }),
  );
  expect(store.getState()).toMatchObject({
    user: { id: '' },
    localSettings: { device },
    appSettings: { lastLoginEmail: '' },
  });
  expect(account().isLoading).toBe(false);
});

test('a sign-in whose user does not arrive is not resumed by the next start', async () => {
  const { account, server } = await startSignedOut();
  server.faults.push({ path: '/api/users/current', status: 503 });
  await act(() =>
    expect(account().loginWithPassword('noor@example.com', 'correct-horse')).rejects.toThrow('503'),
  );
  expect(await apiClient.hasToken()).toBe(false);
  await waitFor(() => expect(server.sessions.where(() => true)).toEqual([]));
});

test('registering with Google signs the user in and sends the flags as strings', async () => {
  const { account, server, store } = await startSignedOut();
  server.identities.put({
    id: 'token',
    provider: 'google',
    email: 'ben@example.com',
    first_name: 'Ben',
    last_name: 'Bos',
    expires_at: Date.now(),
  });
  const assertion = { provider: 'google', id_token: 'token' } as const;
  await act(() =>
    account().registerWithAssertion({ ...assertion, subscribed_for_updates: 'false' }),
  );
  expect(store.getState().user.first_name).toBe('Ben');
  expect(Object.fromEntries(new URLSearchParams(server.requests[0]?.body))).toEqual({
    ...assertion,
    grant_type: 'assertion',
    register: 'true',
    subscribed_for_updates: 'false',
  });
});

test('a new user with an unconfirmed email address is not signed in', async () => {
  const { account, store } = await startSignedOut();
  await act(async () => {
    const answer = await account().createUser('Ben', 'Bos', 'Ben@example.com', 'long-enough', true);
    expect(answer.current_user).toMatchObject({ state: 'unconfirmed', email: 'Ben@example.com' });
  });
  expect(store.getState()).toMatchObject({ user: { id: '' }, appSettings: { lastLoginEmail: '' } });
});

test('updateUserThunk stores the changes without signing the user in', async () => {
  const user = makeUser({ state: 'new' });
  const { store } = await startApp({ user });
  await store.dispatch(updateUserThunk(user.id, { payment_onboarding_times_viewed: 2 }));
  expect(store.getState()).toMatchObject({
    user: { payment_onboarding_times_viewed: 2 },
    appSettings: { lastLoginEmail: '' },
  });
});

test('a new email is sent in lower case, with the password in both fields', async () => {
  const user = makeUser();
  const { account, server } = await startAccount({ user });
  await act(() =>
    expect(account().updateEmail(user.id, 'secret-word', ' Noor@Example.com ')).rejects.toThrow(),
  );
  expect(JSON.parse(server.requests.at(-1)?.body ?? '').user).toEqual({
    old_password: 'secret-word',
    password: 'secret-word',
    email: 'noor@example.com',
  });
});

const noor = makeUser({ id: 'noor', city: 'Utrecht' });

test.each([
  ['nothing but what was changed', { current_user: { id: 'noor', city: 'Leiden' } }],
  ['nothing', {}],
])('a change that is answered with %s leaves the rest of the user as it was', async (_, body) => {
  const { server, account, store } = await startAccount({ user: noor });
  server.faults.push({ method: 'PATCH', status: 200, body });
  await act(() => account().updateUser({ id: noor.id, city: 'Leiden' }));
  expect(store.getState().user).toMatchObject({ ...noor, city: 'Leiden' });
});

describe('signing out', () => {
  test('sends its requests in order and keeps the device-level state', async () => {
    const user = makeUser();
    const { account, asked, server, store } = await startAccount({ user });
    store.dispatch(updateAppSettings({ lastLoginEmail: user.email }));
    store.dispatch(addOrUpdateInviteToken({ token: 'invitation' }));
    await act(() => account().logout(true));
    await waitFor(() =>
      expect(asked()).toEqual([
        expect.stringMatching('PATCH /api/devices/'),
        'DELETE /api/users/sign_out',
        'POST /oauth/revoke',
      ]),
    );
    expect(server.requests[0]?.body).not.toContain('fcm_token');
    expect(store.getState()).toMatchObject({
      user: { id: '', state: '' },
      appSettings: { lastLoginEmail: user.email },
      listInvite: { token: 'invitation' },
    });
    expect(await apiClient.hasToken()).toBe(false);
  });

  test('does not wait for the server, which is told even after the next sign-in', async () => {
    const { account, asked, noor, server, store } = await startSignedOut();
    const signIn = () => account().loginWithPassword('noor@example.com', 'correct-horse');
    await act(signIn);
    server.faults.push({ path: '/api/devices', delayMs: 1000 });

    await act(() => account().logout(true));
    expect(store.getState().user.id).toBe('');
    expect(await apiClient.hasToken()).toBe(false);
    await act(signIn);
    expect(store.getState().user.id).toBe(noor.id);
    expect(asked()).not.toContain('DELETE /api/users/sign_out');

    await waitFor(() => expect(asked()).toContain('POST /oauth/revoke'), { timeout: 3000 });
    const [session, ...others] = server.sessions.where(() => true);
    expect(session?.id).toBe((await apiClient.currentToken())?.access_token);
    expect(others).toEqual([]);
  });

  test('sends no requests when the server has already ended the session', async () => {
    const { account, asked, store } = await startAccount({ user: makeUser() });
    await act(() => account().logout(false));
    expect(asked()).toEqual([]);
    expect(store.getState().user.id).toBe('');
    expect(await apiClient.hasToken()).toBe(false);
  });

  test('succeeds even when the server returns errors', async () => {
    const { account, server, store } = await startAccount({ user: makeUser() });
    server.faults.push({ status: 500, times: 9 });
    await act(() => account().logout(true));
    expect(store.getState()).toMatchObject({ user: { id: '' }, localSettings: {} });
    expect(await apiClient.hasToken()).toBe(false);
  });

  test('drops late responses, and lets the same user sign in again', async () => {
    const { account, noor, server, store } = await startSignedOut();
    const signIn = () => account().loginWithPassword('noor@example.com', 'correct-horse');
    await act(signIn);
    apiClient.clearCache();
    server.requests.length = 0;
    server.faults.push(
      { path: '/api/users/current', delayMs: 200 },
      { path: '/api/lists', delayMs: 200, times: 2 },
    );
    await act(async () => {
      const late = Promise.allSettled([
        account().getUser(),
        store.dispatch(getListsThunk(1, 15, false, { archived: false })),
      ]);
      // The requests must be sent before the token is cleared.
      while (server.requests.length < 4) await new Promise((resolve) => setTimeout(resolve, 10));
      await account().logout(false);
      await late;
    });
    expect(store.getState()).toMatchObject({
      user: { id: '' },
      lists: { ids: [] },
      metadata: { pagination: {} },
    });

    await act(signIn);
    expect(store.getState().user.id).toBe(noor.id);
  });
});
