import { type ReactNode, useEffect } from 'react';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useAppDispatch } from '@/state/hooks';
import { changeLanguageThunk } from './changeLanguageThunk';
import type { LanguageTag } from './registry';

type LanguageProps = { locale: LanguageTag; children: ReactNode };

/** Syncs i18next and the user's locale on the server with the app language. */
export function Language({ locale, children }: LanguageProps) {
  const dispatch = useAppDispatch();

  useEffect(() => {
    // A failure is retried at the next app start or language change.
    dispatch(changeLanguageThunk(locale)).catch(reportUnexpected);
  }, [dispatch, locale]);

  return children;
}
