import type { ComponentType } from 'react';
import { useIsRightToLeft } from '@/platform/device/layoutDirection';
import * as icons from './icons';

export type IconName = keyof typeof icons;

type Look = { size?: number; color: string; strokeWidth?: number };

/** What points forward or back does so in the reading direction. The names are those from left to right. */
const MIRRORED: Partial<Record<IconName, IconName>> = {
  arrowLeft: 'arrowRight',
  arrowRight: 'arrowLeft',
  chevronLeft: 'chevronRight',
  chevronRight: 'chevronLeft',
};

export function Icon({ name, ...look }: { name: IconName } & Look) {
  const shown = (useIsRightToLeft() && MIRRORED[name]) || name;
  // biome-ignore lint/performance/noDynamicNamespaceImportAccess: icons.ts lists only what the app draws.
  const Drawing: ComponentType<Look & { 'aria-hidden': true }> = icons[shown];
  return <Drawing aria-hidden {...look} />;
}
