import { makeUser } from '@server/store/records';
import { fireEvent, screen } from '@testing-library/react-native';
import { openApp } from '@/testing/openApp';

test('accepting the terms without a connection signs out, and says why', async () => {
  const { server } = await openApp({ user: makeUser({ terms_accepted: false }) });
  const button = await screen.findByRole('button', { name: 'OK, got it' });
  server.faults.push({ method: 'PATCH', path: '/api/users/', drop: 'request', times: 9 });
  fireEvent.press(button);
  await screen.findByRole('button', { name: 'Log in' });
  expect(screen.getByText(/establish connection/)).toBeOnTheScreen();
});
