import { act, renderHook } from '@testing-library/react-native';
import { withStore } from '@/testing/withStore';
import { makeStore } from './store';
import type { AppThunk } from './types';
import { useMutation } from './useMutation';

test('sets loading while the thunk runs, and passes on its result or error', async () => {
  const store = makeStore({ persist: false });
  let finish: (text: string) => void = () => {};
  const answer = new Promise<string>((resolve) => {
    finish = resolve;
  });
  const makeThunk =
    (isAllowed: boolean): AppThunk<Promise<string>> =>
    async () => {
      if (!isAllowed) throw new Error('refused');
      return answer;
    };
  const { result } = renderHook(() => useMutation(makeThunk), withStore(store));
  const [run] = result.current;

  let running = Promise.resolve('');
  act(() => {
    running = run(true);
  });
  expect(result.current[1].loading).toBe(true);
  finish('done');
  await act(() => expect(running).resolves.toBe('done'));
  expect(result.current).toEqual([run, { loading: false, hasFailed: false }]);

  await act(() => expect(run(false)).rejects.toThrow('refused'));
  expect(result.current[1]).toEqual({ loading: false, hasFailed: true });
});
