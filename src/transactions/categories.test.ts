import { startApp } from '@/testing/startApp';
import { getCategoriesThunk } from './categories';

const DAY_MS = 24 * 60 * 60 * 1000;

test('categories are refetched after a week, or when the language or the clock changes', async () => {
  const { server, store } = await startApp();
  const fetches = () => server.requests.filter(({ path }) => path === '/api/categories').length;

  await store.dispatch(getCategoriesThunk('en-GB'));
  expect(store.getState().categories.ids).not.toHaveLength(0);
  await store.dispatch(getCategoriesThunk('en-GB'));
  expect(fetches()).toBe(1);

  await store.dispatch(getCategoriesThunk('nl-NL'));
  expect(fetches()).toBe(2);

  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 8 * DAY_MS);
  await store.dispatch(getCategoriesThunk('nl-NL'));
  expect(fetches()).toBe(3);

  clock.mockRestore();
  await store.dispatch(getCategoriesThunk('nl-NL'));
  expect(fetches()).toBe(4);
});

test('a failed fetch does not mark the categories as fresh', async () => {
  const { server, store } = await startApp();
  server.faults.push({ path: '/api/categories', status: 422, times: 1 });
  await store.dispatch(getCategoriesThunk('en-GB'));
  expect(store.getState().categories.updated_at).toBe(0);
});
