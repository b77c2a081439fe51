import { makeUser } from '@server/store/records';
import { apiClient } from '@/api/apiClient';
import { onceAfterInstall } from '@/platform/storage/installation';
import { resetUser } from '@/state/slices/user';
import { startApp } from '@/testing/startApp';
import { start } from './start';

describe('the first start after an install', () => {
  test('drops the token that an earlier installation left in the key store', async () => {
    const { store } = await startApp();
    store.dispatch(resetUser());
    await start(store);
    expect(await apiClient.hasToken()).toBe(false);
  });

  test('keeps the token of a user who is in the stored state', async () => {
    const { store } = await startApp();
    await start(store);
    expect(await apiClient.hasToken()).toBe(true);
  });
});

describe('a start that finds only a token', () => {
  async function startWithToken(state: 'confirmed' | 'unconfirmed', delayMs = 0) {
    jest.mocked(onceAfterInstall).mockResolvedValueOnce();
    const user = makeUser({ state });
    const { server, store } = await startApp({ user });
    store.dispatch(resetUser());
    server.faults.push({ path: '/api/users/current', delayMs });
    await start(store);
    expect(server.requests.map(({ path }) => path)).toEqual(['/api/users/current']);
    return { user, storedId: store.getState().user.id };
  }

  test.each([0, 3500])(
    'signs its user in before the launch URL is read, even if the server takes %i ms',
    async (delayMs) => {
      const { user, storedId } = await startWithToken('confirmed', delayMs);
      expect(storedId).toBe(user.id);
    },
  );

  test('does not sign in a user whose email address is unconfirmed', async () => {
    const { storedId } = await startWithToken('unconfirmed');
    expect(storedId).toBe('');
  });
});
