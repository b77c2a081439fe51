import { useCallback, useState } from 'react';
import { useAppDispatch, useAppSelector } from './hooks';
import type { AppThunk, RootState } from './types';

type Run<Arguments extends unknown[], Result> = (...args: Arguments) => Promise<Result>;

/** Runs a thunk and tracks its loading state. `run` is stable as long as `makeThunk` is. */
export function useMutation<Arguments extends unknown[], Result>(
  makeThunk: (...args: Arguments) => AppThunk<Promise<Result>>,
): [Run<Arguments, Result>, { loading: boolean }] {
  const dispatch = useAppDispatch();
  const [loading, setLoading] = useState(false);
  const run = useCallback(
    (...args: Arguments) => {
      setLoading(true);
      return dispatch(makeThunk(...args)).finally(() => setLoading(false));
    },
    [dispatch, makeThunk],
  );
  return [run, { loading }];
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
