import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { DirectionProvider } from '@/platform/device/layoutDirection';

/** Lays the app out in the reading direction of the texts it shows. */
export function LanguageProvider({ children }: { children: ReactNode }) {
  const { i18n } = useTranslation();

  // A language whose catalogue is missing shows English texts.
  return <DirectionProvider language={i18n.resolvedLanguage ?? 'en'}>{children}</DirectionProvider>;
}
