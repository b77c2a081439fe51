import { useCallback, useEffect, useState } from 'react';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useAppDispatch } from './hooks';
import type { AppThunk } from './types';

/**
 * Fetches the data that a screen can't show without, once and again on `fetch`. A thunk that resolves
 * to undefined or false counts as failed. `makeThunk` must be stable.
 */
export function useFetchOnMount<Data>(
  makeThunk: (id: string) => AppThunk<Promise<Data | undefined>>,
  id: string,
) {
  const dispatch = useAppDispatch();
  const [result, setResult] = useState<{ data?: Data; error?: unknown }>();
  const fetch = useCallback(async () => {
    setResult(undefined);
    const outcome = await dispatch(makeThunk(id)).then(
      (data) => ({ data }),
      (error) => ({ error }),
    );
    if ('error' in outcome) reportUnexpected(outcome.error);
    setResult(outcome);
  }, [dispatch, makeThunk, id]);
  useEffect(() => {
    fetch();
  }, [fetch]);

  return {
    data: result?.data,
    hasFailed: result !== undefined && !result.data,
    error: result?.error,
    fetch,
  };
}
