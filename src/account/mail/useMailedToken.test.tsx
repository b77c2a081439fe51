import { act, waitFor } from '@testing-library/react-native';
import { navigationRef } from '@/shell/routing/navigationRef';
import { lastAlert } from '@/testing/alerts';
import { openApp } from '@/testing/openApp';

test('a confirmation token is sent again only if the server was unreachable', async () => {
  const { server } = await openApp({ user: null });
  const follow = (confirmToken: string) =>
    act(() => navigationRef.navigate('SignedOut', { screen: 'Login', params: { confirmToken } }));
  const shows = (message: string) => waitFor(() => expect(lastAlert().message).toBe(message));

  server.faults.push({ path: '/api/confirmations', status: 503 });
  follow('old-token');
  await shows("Can't establish connection.");
  follow('old-token');
  await shows('This link is no longer valid');

  follow('old-token');
  follow('other-token');
  const triedTokens = () =>
    server.requests
      .filter(({ path }) => path === '/api/confirmations')
      .map(({ body }) => JSON.parse(body).confirmation.token);
  await waitFor(() => expect(triedTokens()).toEqual(['old-token', 'old-token', 'other-token']));
});
