import type { ComponentType } from 'react';
import { useIsRightToLeft } from '@/platform/device/layoutDirection';
import * as icons from './icons';

export type IconName = keyof typeof icons;

type Look = { size?: number; color: string; strokeWidth?: number };

/** Directional icons are swapped in RTL layouts. Their names describe the LTR direction. */
const MIRRORED: Partial<Record<IconName, IconName>> = {
  arrowLeft: 'arrowRight',
  arrowRight: 'arrowLeft',
  chevronLeft: 'chevronRight',
  chevronRight: 'chevronLeft',
};

export function Icon({ name, ...look }: { name: IconName } & Look) {
  const shown = (useIsRightToLeft() && MIRRORED[name]) || name;
  // biome-ignore lint/performance/noDynamicNamespaceImportAccess: icons.ts has only icons in use
  const Drawing: ComponentType<Look & { 'aria-hidden': true }> = icons[shown];
  return <Drawing aria-hidden {...look} />;
}
