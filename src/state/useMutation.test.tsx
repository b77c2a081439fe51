import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { makeStore } from './store';
import type { AppThunk } from './types';
import { useMutation } from './useMutation';

test('tells that a thunk runs, and hands over its result or its failure', async () => {
  const store = makeStore({ persist: false });
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>{children}</Provider>
  );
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
  const { result } = renderHook(() => useMutation(makeThunk), { wrapper });
  const [run] = result.current;

  let running = Promise.resolve('');
  act(() => {
    running = run(true);
  });
  expect(result.current[1].loading).toBe(true);
  finish('done');
  await act(() => expect(running).resolves.toBe('done'));
  expect(result.current).toEqual([run, { loading: false }]);

  await act(() => expect(run(false)).rejects.toThrow('refused'));
  expect(result.current[1].loading).toBe(false);
});
