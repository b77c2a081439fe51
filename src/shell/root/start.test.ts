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

test('a start that finds only a token signs in before the launch URL is read', async () => {
  jest.mocked(onceAfterInstall).mockResolvedValueOnce();
  const { store } = await startApp();
  const { id } = store.getState().user;
  store.dispatch(resetUser());
  await start(store);
  expect(store.getState().user.id).toBe(id);
});
