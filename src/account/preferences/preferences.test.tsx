import { makeList, makeUser } from '@server/store/records';
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { API_URL } from '@/api/configuration';
import { systemSettings } from '@/platform/links/systemSettings';
import { analytics } from '@/platform/services/analytics';
import { messaging } from '@/platform/services/push';
import { navigationRef } from '@/shell/routing/navigationRef';
import { updateAppSettings } from '@/state/slices/appSettings';
import { pressAlertButton } from '@/testing/alerts';
import { openApp } from '@/testing/openApp';

async function press(name: string | RegExp) {
  fireEvent.press(await screen.findByRole('button', { name }));
}

test('the switch for product updates returns when it cannot be saved', async () => {
  const user = makeUser({ subscribed_for_updates: false });
  const { server } = await openApp({ user });
  navigationRef.navigate('EmailNotificationSettings');
  const toggle = await screen.findByLabelText('Receive product updates');

  server.faults.push({ method: 'PATCH', path: `/api/users/${user.id}`, drop: 'request' });
  fireEvent(toggle, 'valueChange', true);
  expect(toggle).toHaveProp('value', true);
  await screen.findByText(/A network error occurred/);
  await waitFor(() => expect(toggle).toHaveProp('value', false));
  expect(analytics.userProperties.email_updates_enabled).toBeUndefined();
});

test("the system's language setting replaces a language that was chosen in the app", async () => {
  const { store } = await openApp();
  store.dispatch(updateAppSettings({ language: 'nl' }));
  navigationRef.navigate('PreferredLanguage');
  await press(/Nederlands/);
  pressAlertButton('OK');
  expect(systemSettings.language.open).toHaveBeenCalled();
  expect(store.getState().appSettings.language).toBe('auto');
});

describe('push notifications', () => {
  const trip = makeList({ name: 'Trip' });
  const home = makeList({ name: 'Home' });
  const path = `/api/lists/${trip.id}/configuration`;
  const tripCard = () => within(screen.getByLabelText('Trip'));
  const findChosen = (name: string) =>
    waitFor(() => tripCard().getByRole('radio', { name, checked: true }));
  const choose = (name: string) => fireEvent.press(tripCard().getByRole('radio', { name }));

  test('the lists appear on return from allowing notifications', async () => {
    await openApp({ lists: [trip] });
    jest.mocked(messaging.hasPermission).mockResolvedValue(0);
    const listen = jest.mocked(AppState.addEventListener).mockClear();
    navigationRef.navigate('PushNotificationSettings');
    await press('Open iPhone settings');
    expect(systemSettings.notifications.open).toHaveBeenCalled();

    jest.mocked(messaging.hasPermission).mockResolvedValue(1);
    for (const state of ['background', 'active'] as const) {
      for (const [, listener] of [...listen.mock.calls]) act(() => listener(state));
    }
    await findChosen('All');
  });

  test('without lists there is only an explanation', async () => {
    await openApp();
    navigationRef.navigate('PushNotificationSettings');
    await screen.findByText(/When you add a list/);
    expect(screen.queryByText('Open iPhone settings')).toBeNull();
  });

  test('a change is counted over all lists, and a failed one leaves nothing chosen', async () => {
    const { server } = await openApp({ lists: [trip, home] });
    navigationRef.navigate('PushNotificationSettings');
    await findChosen('All');
    choose('Off');
    await waitFor(() =>
      expect(analytics.events.at(-1)).toEqual({
        name: 'notification_settings_change',
        parameters: { number_of_none: 1, number_of_relevant: 0, number_of_all: 1, total_lists: 2 },
      }),
    );

    server.faults.push({ method: 'PATCH', path, drop: 'request' });
    choose('Relevant');
    await screen.findByText('Something went wrong');
    expect(tripCard().queryByRole('radio', { checked: true })).toBeNull();
  });

  test('a slow first answer does not undo a choice', async () => {
    const { server } = await openApp({ lists: [trip] });
    const body = { configuration: { notifications: 'all' } };
    server.faults.push({ method: 'GET', path, delayMs: 1000, status: 200, body });
    navigationRef.navigate('PushNotificationSettings');
    await waitFor(() => expect(server.faults).toEqual([]));
    choose('Off');

    const slow = server.requests.find((request) => request.path === path);
    await waitFor(() => expect(slow?.status).toBe(200));
    // Another round trip, after which the app has read the slow answer.
    await act(() => fetch(`${API_URL}/users/current`));
    await findChosen('Off');
  });
});
