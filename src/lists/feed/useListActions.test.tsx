import { NavigationContainer } from '@react-navigation/native';
import { makeList } from '@server/store/records';
import { fireEvent, renderHook, screen, waitFor } from '@testing-library/react-native';
import { Share } from 'react-native';
import { Provider } from 'react-redux';
import { apiClient } from '@/api/apiClient';
import { openApp } from '@/testing/openApp';
import { startApp } from '@/testing/startApp';
import { watchCrashReports } from '@/testing/watchCrashReports';
import { ListListMode } from './ListListMode';
import { useListActions } from './useListActions';

const trip = makeList({ name: 'Trip' });

describe('archiving', () => {
  async function start() {
    const { server, store } = await startApp({ lists: [trip] });
    const { result } = renderHook(() => useListActions(ListListMode.Unarchived), {
      wrapper: ({ children }) => (
        <Provider store={store}>
          <NavigationContainer>{children}</NavigationContainer>
        </Provider>
      ),
    });
    const archive = () => result.current.onPressArchive(trip.id);
    return { server, archive, reported: watchCrashReports() };
  }

  test.each(['get', 'patch'] as const)('reports a TypeError in its %s request', async (method) => {
    const { archive, reported } = await start();
    const bug = new TypeError('member is undefined');
    jest.spyOn(apiClient, method).mockRejectedValueOnce(bug);
    await archive();
    expect(reported()).toEqual([bug]);
  });

  test('does not report a server error', async () => {
    const { server, archive, reported } = await start();
    server.faults.push({ method: 'PATCH', status: 500 });
    await archive();
    expect(reported()).toEqual([]);
  });
});

test('sharing reports a TypeError', async () => {
  const reported = watchCrashReports();
  const bug = new TypeError('message is undefined');
  jest.spyOn(Share, 'share').mockRejectedValueOnce(bug);
  await openApp({ lists: [trip] });
  fireEvent(await screen.findByText('Trip'), 'longPress');
  fireEvent.press(await screen.findByText(/^Share/));
  await waitFor(() => expect(reported()).toEqual([bug]));
});

test('sharing without a connection says so', async () => {
  const { server } = await openApp({ lists: [trip] });
  fireEvent(await screen.findByText('Trip'), 'longPress');
  server.faults.push({ method: 'POST', drop: 'request' });
  fireEvent.press(await screen.findByText(/^Share/));
  expect(await screen.findByText("Can't establish connection.")).toBeVisible();
});

test('archiving without a connection says so', async () => {
  const { server } = await openApp({ lists: [trip] });
  server.faults.push({ method: 'PATCH', drop: 'request' });
  fireEvent(await screen.findByRole('button', { name: /^Trip/ }), 'accessibilityAction', {
    nativeEvent: { actionName: 'archive' },
  });
  expect(await screen.findByText("Can't establish connection.")).toBeVisible();
});
