import { type ReactNode, useEffect } from 'react';
import { useAppDispatch } from '@/state/hooks';
import { changeLanguageThunk } from './changeLanguageThunk';
import type { LanguageTag } from './registry';

type LanguageProps = { locale: LanguageTag; children: ReactNode };

/** Keeps the texts, and the language that the server knows of the user, at the app language. */
export function Language({ locale, children }: LanguageProps) {
  const dispatch = useAppDispatch();

  useEffect(() => {
    // What failed is tried again at the next start or change.
    dispatch(changeLanguageThunk(locale)).catch(() => {});
  }, [dispatch, locale]);

  return children;
}
