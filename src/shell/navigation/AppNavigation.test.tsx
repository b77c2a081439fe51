import { makeUser } from '@server/store/records';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Linking } from 'react-native';
import { Provider } from 'react-redux';
import { useLogout } from '@/account/useLogout';
import { ApiProvider } from '@/api/ApiProvider';
import { apiClient } from '@/api/apiClient';
import { analytics } from '@/platform/services/analytics';
import { resetUser, updateUser } from '@/state/slices/user';
import { openApp } from '@/testing/openApp';
import { navigationRef } from '../routing/navigationRef';

const screens = () => navigationRef.getRootState()?.routes.map(({ name }) => name);
const screenInFront = () => navigationRef.getCurrentRoute();

test('a new user sees the tabs', async () => {
  await openApp({ user: makeUser({ state: 'new' }) });
  expect(screens()).toEqual(['SignedIn']);
});

test('whoever signs in starts with the lists', async () => {
  const { store } = await openApp({ user: null });
  act(() => navigationRef.navigate('PaymentRequestDetail', { paymentRequestId: '1' }));
  expect(screens()).toEqual(['SignedOut', 'PaymentRequestDetail']);

  act(() => {
    store.dispatch(updateUser(makeUser()));
  });
  expect(screens()).toEqual(['SignedIn']);
  expect(screenInFront()?.name).toBe('List');
});

describe('signing out', () => {
  test('leaves nothing on screen, whatever was open', async () => {
    const { store } = await openApp();
    act(() => navigationRef.navigate('ListInfo', { id: '1' }));
    act(() => navigationRef.navigate('EditList', { listId: '1' }));
    expect(screens()).toEqual(['SignedIn', 'ListInfo', 'EditList']);

    act(() => {
      store.dispatch(resetUser());
    });
    expect(screens()).toEqual(['SignedOut']);
  });

  test('lasts, even when the server could not be told', async () => {
    const { server, store } = await openApp();
    const askedForUser = () => server.requests.filter(({ path }) => path === '/api/users/current');
    // The tabs renew the user when they open.
    await waitFor(() => expect(askedForUser()).toHaveLength(1));
    server.faults.push({ path: '/oauth/revoke', status: 500 });
    const wrapper = ({ children }: { children: ReactNode }) => (
      <Provider store={store}>
        <ApiProvider api={apiClient}>{children}</ApiProvider>
      </Provider>
    );
    const { result } = renderHook(useLogout, { wrapper });
    await act(() => result.current.logout(true));
    server.requests.length = 0;

    await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
    expect(screens()).toEqual(['SignedOut']);
    expect(askedForUser()).toEqual([]);
  });
});

describe('a token without a user', () => {
  test('signs its user in again', async () => {
    const { store } = await openApp();
    const { id } = store.getState().user;
    act(() => {
      store.dispatch(resetUser());
    });
    expect(screens()).toEqual(['SignedOut']);
    await waitFor(() => expect(store.getState().user.id).toBe(id));
    expect(screens()).toEqual(['SignedIn']);
  });

  test('opens nothing to who still has to confirm their address', async () => {
    const { server } = await openApp({ user: makeUser({ state: 'unconfirmed' }) });
    await waitFor(() =>
      expect(server.requests).toContainEqual(
        expect.objectContaining({ path: '/api/users/current', status: 200 }),
      ),
    );
    expect(screens()).toEqual(['SignedOut']);
  });
});

test('terms that are not accepted take the place of the tabs, also under a linked screen', async () => {
  const { store } = await openApp();
  act(() => navigationRef.navigate('PaymentRequestDetail', { paymentRequestId: '1' }));
  act(() => {
    store.dispatch(updateUser({ terms_accepted: false }));
  });
  expect(screens()).toEqual(['PrivacyPolicy', 'PaymentRequestDetail']);
});

describe('a link to an invitation', () => {
  const follow = () =>
    act(() => navigationRef.navigate('InvitationList', { listInviteToken: 'abc' }));

  test('waits for the lists to answer it', async () => {
    const { store } = await openApp();
    follow();
    expect(screens()).toEqual(['SignedIn']);
    expect(screenInFront()?.name).toBe('List');
    expect(store.getState().listInvite.token).toBe('abc');
  });

  test('shows the invitation to whoever still has to sign in', async () => {
    await openApp({ user: null });
    follow();
    await waitFor(() =>
      expect(screenInFront()).toMatchObject({
        name: 'Invitation',
        params: { listInviteToken: 'abc' },
      }),
    );
    act(() => navigationRef.goBack());
    expect(screenInFront()?.name).toBe('Login');
  });
});

describe('a link that comes while the app runs', () => {
  const receive = (path: string) => {
    const url = `https://links.zelvanto.example${path}`;
    act(() => {
      for (const [, listener] of jest.mocked(Linking.addEventListener).mock.calls) {
        listener({ url });
      }
    });
  };

  test('opens above the other screens, or tells more to the one in front', async () => {
    const { store } = await openApp();
    act(() => navigationRef.navigate('ListInfo', { id: '1' }));
    receive('/payment_requests/1');
    expect(screens()).toEqual(['SignedIn', 'ListInfo', 'PaymentRequestDetail']);

    receive('/payment_requests/1?paymentId=7&amp;orderStatusId=-2');
    expect(screens()).toEqual(['SignedIn', 'ListInfo', 'PaymentRequestDetail']);
    expect(screenInFront()?.params).toMatchObject({ paymentId: '7', orderStatusId: -2 });

    act(() => {
      store.dispatch(resetUser());
    });
    receive('/financial_accounts');
    expect(screens()).toEqual(['SignedOut']);
    receive('/password/abc');
    expect(screenInFront()).toMatchObject({
      name: 'NewPassword',
      params: { validationToken: 'abc' },
    });
  });
});

test('every screen that comes to the front is reported once', async () => {
  await openApp();
  const before = analytics.events.length;
  act(() => navigationRef.navigate('SignedIn', { screen: 'Account' }));
  act(() => navigationRef.setParams({ confirmToken: 'abc' }));
  act(() => navigationRef.navigate('Preferences'));
  expect(analytics.events.slice(before).map(({ parameters }) => parameters?.screen_name)).toEqual([
    'Account',
    'Preferences',
  ]);
});
