import { act, renderHook } from '@testing-library/react-native';
import { lastAlert } from '@/testing/alerts';
import { withErrorServices } from '@/testing/errorServices';
import { startApp } from '@/testing/startApp';
import { useConfirmation } from './useConfirmation';

test.each([
  ["a hotel's sign-in page", { status: 200, body: '<h1>Welcome</h1>' }, /^Can't establish conn/],
  ['a refusal without a body', { status: 422 }, /^Can't establish connection/],
  ['an empty message', { status: 400, body: { message: '' } }, /^Something went wrong/],
] as const)('%s does not count as a sent email', async (_, answer, message) => {
  const { server } = await startApp({ user: null });
  server.faults.push({ path: '/api/confirmations', ...answer });
  const { result } = renderHook(() => useConfirmation('noor@example.com'), withErrorServices);
  expect(await act(() => result.current.onResend())).toBe(false);
  expect(lastAlert().message).toMatch(message);
});
