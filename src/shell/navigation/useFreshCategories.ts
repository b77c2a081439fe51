import { useEffect } from 'react';
import { afterInteractions } from '@/platform/lifecycle/afterInteractions';
import { useAppDispatch } from '@/state/hooks';
import { useLocale } from '@/state/useLocale';
import { getCategoriesThunk } from '@/transactions/categories';

/** Refetches the categories after the first screen has rendered. */
export function useFreshCategories() {
  const dispatch = useAppDispatch();
  const { locale } = useLocale();
  useEffect(() => {
    const request = new AbortController();
    const cancelTask = afterInteractions(() =>
      dispatch(getCategoriesThunk(locale, { signal: request.signal })),
    );
    return () => {
      cancelTask();
      request.abort();
    };
  }, [dispatch, locale]);
}
