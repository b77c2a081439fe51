import { renderHook } from '@testing-library/react-native';
import { NetworkError, ZelvantoError } from '@/api/errors';
import { useStoppable } from './useStoppable';

const refusal = new ZelvantoError(422, 'Your balance is too low.');
const noAnswer = new NetworkError(undefined, '', {});

test.each([
  ['no other press', 'stopped', []],
  ['a refusal', 'stopped', [refusal]],
  ['a lost answer', 'too late', [noAnswer]],
  ['a lost answer and a refusal', 'too late', [noAnswer, refusal]],
])('after %s, leaving before the request is sent is called "%s"', async (_, told, failures) => {
  const tell = jest.fn();
  const { result, unmount } = renderHook(() =>
    useStoppable({ onStopped: () => tell('stopped'), onTooLate: () => tell('too late') }),
  );
  for (const failure of failures) {
    const press = result.current(async (send) => {
      send();
      throw failure;
    });
    await expect(press).rejects.toBe(failure);
  }
  result.current(() => new Promise(() => undefined));
  unmount();
  expect(tell.mock.calls).toEqual([[told]]);
});
