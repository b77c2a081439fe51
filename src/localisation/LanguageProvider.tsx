import type { ReactNode } from 'react';
import { DirectionProvider } from '@/platform/device/layoutDirection';
import { useTranslation } from './useTranslation';

/** Sets the layout direction (LTR or RTL) from the language that is actually shown. */
export function LanguageProvider({ children }: { children: ReactNode }) {
  const { language = 'en' } = useTranslation();
  return <DirectionProvider language={language}>{children}</DirectionProvider>;
}
