import { useEffect } from 'react';
import { useAppLanguage } from '@/localisation/useAppLanguage';
import { afterInteractions } from '@/platform/lifecycle/afterInteractions';
import { useAppDispatch } from '@/state/hooks';
import { getCategoriesThunk } from './categories';

/** Refetches stale categories once the screen has rendered, and when the app language changes. */
export function useFreshCategories() {
  const dispatch = useAppDispatch();
  const locale = useAppLanguage();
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
