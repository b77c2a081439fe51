import { makeUser } from '@server/store/records';
import { waitFor } from '@testing-library/react-native';
import { SignedOutError } from '@/api/errors';
import { resetStoreThunk } from '@/state/logout';
import { startApp } from '@/testing/startApp';
import { changeLanguageThunk } from './changeLanguageThunk';
import { changeLanguage, i18n } from './i18n';

const ana = makeUser({ locale: 'en' });

afterEach(() => changeLanguage('en'));

test('changing the language updates i18next, the server and the stored user', async () => {
  const { server, store } = await startApp({ user: ana });
  await store.dispatch(changeLanguageThunk('nl'));
  expect(i18n.language).toBe('nl');
  expect(server.users.get(ana.id)?.locale).toBe('nl');
  expect(store.getState().user.locale).toBe('nl');
});

test.each([
  ['nobody is signed in', null],
  ['the user already has that locale', makeUser({ locale: 'nl' })],
])('no request is sent when %s', async (_, user) => {
  const { server, store } = await startApp({ user });
  await store.dispatch(changeLanguageThunk('nl'));
  expect(i18n.language).toBe('nl');
  expect(server.requests).toEqual([]);
});

test('a response that arrives after sign-out is dropped', async () => {
  const { server, store } = await startApp({ user: ana });
  server.faults.push({ method: 'PATCH', delayMs: 100 });
  const changed = store.dispatch(changeLanguageThunk('nl'));
  await waitFor(() => expect(server.requests).toHaveLength(1));
  store.dispatch(resetStoreThunk());
  await expect(changed).rejects.toThrow(SignedOutError);
  expect(server.users.get(ana.id)?.locale).toBe('nl');
  expect(store.getState().user.id).toBe('');
});
