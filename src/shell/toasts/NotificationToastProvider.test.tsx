import { makeUser } from '@server/store/records';
import { act, fireEvent, renderHook, screen } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { openUrl } from '@/platform/links/openUrl';
import { updateUser } from '@/state/slices/user';
import { makeStore } from '@/state/store';
import { Button } from '@/ui/Button';
import { NotificationToast } from './NotificationToast';
import { NotificationToastProvider } from './NotificationToastProvider';
import type { InAppNotification } from './notification';
import { useNotificationToast } from './useNotificationToast';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

function startToasts() {
  const store = makeStore({ persist: false });
  const wrapper = ({ children }: PropsWithChildren) => (
    <Provider store={store}>
      <NotificationToastProvider>
        {children}
        <Button variant="primary">Save</Button>
        <NotificationToast />
      </NotificationToastProvider>
    </Provider>
  );
  const { result } = renderHook(useNotificationToast, { wrapper });
  const show = (body: string, more: Partial<InAppNotification> = {}) =>
    act(() => result.current.showNotification({ style: 'success', body, ...more }));
  return { store, show, current: () => result.current };
}

const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));

test('each toast is shown for five seconds, also one that replaces another', () => {
  const { show } = startToasts();
  show('Member added');
  pass(4000);
  show('Member deleted');
  expect(screen.queryByText('Member added')).toBeNull();
  pass(4999);
  screen.getByText('Member deleted');
  pass(1);
  expect(screen.queryByText('Member deleted')).toBeNull();
});

test('a press closes a toast and opens its URL', async () => {
  const { show } = startToasts();
  show('News', { url: 'https://example.com/news' });
  await act(async () => fireEvent.press(screen.getByRole('button', { name: 'News' })));
  expect(screen.queryByText('News')).toBeNull();
  expect(openUrl).toHaveBeenCalledWith('https://example.com/news');
});

test('a new attempt hides the failure of the last one, but no success', () => {
  const { show } = startToasts();
  const save = () => fireEvent.press(screen.getByRole('button', { name: 'Save' }));
  show("Can't establish connection.", { style: 'fail' });
  save();
  expect(screen.queryByText("Can't establish connection.")).toBeNull();
  show('Member added');
  save();
  screen.getByText('Member added');
});

test("a toast of the previous user's screen is not shown, but one from before the sign-in is", () => {
  const { store, current } = startToasts();
  const signIn = () => act(() => void store.dispatch(updateUser(makeUser())));
  const signedOut = current();
  signIn();
  act(() => signedOut.showSuccess('Password changed'));
  screen.getByText('Password changed');

  const previous = current();
  signIn();
  act(() => previous.showSuccess('Expense updated'));
  expect(screen.queryByText('Expense updated')).toBeNull();
});
