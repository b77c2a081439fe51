import { useCallback, useState } from 'react';
import { useAppDispatch, useAppSelector } from './hooks';
import type { AppThunk, RootState } from './types';

type Run<Arguments extends unknown[], Result> = (...args: Arguments) => Promise<Result>;

/** Runs a thunk and tracks how its last run goes. `run` is stable as long as `makeThunk` is. */
export function useMutation<Arguments extends unknown[], Result>(
  makeThunk: (...args: Arguments) => AppThunk<Promise<Result>>,
): [Run<Arguments, Result>, { loading: boolean; hasFailed: boolean }] {
  const dispatch = useAppDispatch();
  const [status, setStatus] = useState<'idle' | 'loading' | 'failed'>('idle');
  const run = useCallback(
    (...args: Arguments) => {
      setStatus('loading');
      return dispatch(makeThunk(...args)).then(
        (result) => {
          setStatus('idle');
          return result;
        },
        (error) => {
          setStatus('failed');
          throw error;
        },
      );
    },
    [dispatch, makeThunk],
  );
  return [run, { loading: status === 'loading', hasFailed: status === 'failed' }];
}

/** `useMutation` plus a selector for the data that the thunk stores. */
export function useQuery<Data, Arguments extends unknown[], Result>(
  selector: (state: RootState) => Data,
  makeThunk: (...args: Arguments) => AppThunk<Promise<Result>>,
): [Run<Arguments, Result>, { data: Data; loading: boolean }] {
  const [run, { loading }] = useMutation(makeThunk);
  const data = useAppSelector(selector);
  return [run, { data, loading }];
}
