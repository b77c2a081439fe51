import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { DirectionProvider } from '@/platform/device/layoutDirection';

/** Sets the layout direction (LTR or RTL) from the language that is actually shown. */
export function LanguageProvider({ children }: { children: ReactNode }) {
  const { i18n } = useTranslation();

  // Not the language setting: its catalogue may still be loading.
  return <DirectionProvider language={i18n.resolvedLanguage ?? 'en'}>{children}</DirectionProvider>;
}
