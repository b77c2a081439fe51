import { makeUser } from '@server/store/records';
import { makeDebts } from '@server/testing/debts';
import { act, fireEvent, renderHook, screen, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Linking } from 'react-native';
import { Provider } from 'react-redux';
import { useLogout } from '@/account/useLogout';
import { ApiProvider } from '@/api/ApiProvider';
import { apiClient } from '@/api/apiClient';
import { analytics } from '@/platform/services/analytics';
import { keyStore } from '@/platform/storage/keyStore';
import { resetUser, updateUser } from '@/state/slices/user';
import { openApp } from '@/testing/openApp';
import { storeTokenOf } from '@/testing/startApp';
import { navigationRef } from '../routing/navigationRef';

const screens = () => navigationRef.getRootState()?.routes.map(({ name }) => name);
const screenInFront = () => navigationRef.getCurrentRoute();

test('a new user sees the tabs', async () => {
  await openApp({ user: makeUser({ state: 'new' }) });
  expect(screens()).toEqual(['SignedIn']);
});

test('signing in closes open screens and shows the lists tab', async () => {
  const { store } = await openApp({ user: null });
  act(() => navigationRef.navigate('PaymentRequestDetail', { paymentRequestId: '1' }));
  expect(screens()).toEqual(['SignedOut', 'PaymentRequestDetail']);

  act(() => {
    store.dispatch(updateUser(makeUser()));
  });
  expect(screens()).toEqual(['SignedIn']);
  expect(screenInFront()?.name).toBe('List');
});

test('a user whose sign-in cannot be stored is told so', async () => {
  jest.spyOn(keyStore, 'setItem').mockRejectedValue(new Error('refused'));
  await openApp();
  await screen.findByText(/can't save changes that you make offline/);
});

describe('signing out', () => {
  test('closes all open screens and modals', async () => {
    const { store } = await openApp();
    act(() => navigationRef.navigate('ListInfo', { id: '1' }));
    act(() => navigationRef.navigate('EditList', { listId: '1' }));
    expect(screens()).toEqual(['SignedIn', 'ListInfo', 'EditList']);

    act(() => {
      store.dispatch(resetUser());
    });
    expect(screens()).toEqual(['SignedOut']);
  });

  test('stays signed out when revoking the token fails', async () => {
    const { server, store } = await openApp();
    const askedForUser = () => server.requests.filter(({ path }) => path === '/api/users/current');
    // The tabs refetch the user when they mount, and the lists tab does with its first load.
    await waitFor(() => expect(askedForUser().length).toBeGreaterThanOrEqual(2));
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

describe('terms that are not accepted', () => {
  const { records, paymentRequestId } = makeDebts(makeUser(), makeUser());
  const followLink = () =>
    act(() => navigationRef.navigate('PaymentRequestDetail', { paymentRequestId }));

  async function acceptAndSeeLink() {
    expect(screens()).toEqual(['PrivacyPolicy']);
    fireEvent.press(await screen.findByRole('button', { name: 'OK, got it' }));
    await waitFor(() => expect(screens()).toEqual(['SignedIn', 'PaymentRequestDetail']));
    expect(screenInFront()?.params).toEqual({ paymentRequestId });
  }

  test('come before a link that is followed meanwhile', async () => {
    await openApp({ ...records, user: makeUser({ terms_accepted: false }) });
    followLink();
    await acceptAndSeeLink();
  });

  test('come before a link that was opened before the app knew of them', async () => {
    const { server, store } = await openApp(records);
    followLink();
    const user = server.users.change(store.getState().user.id, { terms_accepted: false });
    act(() => {
      store.dispatch(updateUser(user));
    });
    await acceptAndSeeLink();
  });

  test('close at a sign-out', async () => {
    const { store } = await openApp({ user: makeUser({ terms_accepted: false }) });
    act(() => {
      store.dispatch(resetUser());
    });
    expect(screens()).toEqual(['SignedOut']);
  });
});

describe('a link to an invitation', () => {
  const follow = () =>
    act(() => navigationRef.navigate('InvitationList', { listInviteToken: 'abc' }));

  test('stores the token and opens the lists tab when signed in', async () => {
    const { store } = await openApp();
    follow();
    expect(screens()).toEqual(['SignedIn']);
    expect(screenInFront()?.name).toBe('List');
    expect(store.getState().listInvite.token).toBe('abc');
  });

  test('shows the invitation above Login when signed out', async () => {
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

describe('a deep link while the app is running', () => {
  const receive = (path: string) => {
    const url = `https://links.zelvanto.example${path}`;
    act(() => {
      for (const [, listener] of jest.mocked(Linking.addEventListener).mock.calls) {
        listener({ url });
      }
    });
  };

  test('pushes its screen, or updates the params if that screen is focused', async () => {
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

  test('opens its screen also if it comes just before the tabs are rendered', async () => {
    const ben = makeUser();
    const { server, store } = await openApp({ user: null, users: [ben] });
    await storeTokenOf(server, ben);
    // A 404 would close the screen, perhaps before the test looks.
    server.faults.push({ path: '/api/payment_requests/1', status: 500, times: 99 });
    act(() => {
      store.dispatch(updateUser(ben));
      receive('/payment_requests/1');
    });
    await waitFor(() => expect(screens()).toEqual(['SignedIn', 'PaymentRequestDetail']));
  });
});

test('analytics gets one screen view for each newly focused screen', async () => {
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
