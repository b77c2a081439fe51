import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { DirectionProvider } from '@/platform/device/layoutDirection';

/** Sets the layout direction (LTR or RTL) from the language that is actually shown. */
export function LanguageProvider({ children }: { children: ReactNode }) {
  const { i18n } = useTranslation();

  // `resolvedLanguage`, because a language without a catalogue falls back to English.
  return <DirectionProvider language={i18n.resolvedLanguage ?? 'en'}>{children}</DirectionProvider>;
}
