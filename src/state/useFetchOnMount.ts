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
  const [result, setResult] = useState<{ data?: Data }>();
  const fetch = useCallback(async () => {
    setResult(undefined);
    setResult({ data: await dispatch(makeThunk(id)).catch(reportUnexpected) });
  }, [dispatch, makeThunk, id]);
  useEffect(() => {
    fetch();
  }, [fetch]);

  return { data: result?.data, hasFailed: result !== undefined && !result.data, fetch };
}
