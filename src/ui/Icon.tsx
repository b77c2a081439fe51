import type { ComponentType } from 'react';
import * as icons from './icons';

export type IconName = keyof typeof icons;

type Look = { size?: number; color: string; strokeWidth?: number };

export function Icon({ name, ...look }: { name: IconName } & Look) {
  // biome-ignore lint/performance/noDynamicNamespaceImportAccess: icons.ts lists only what the app draws.
  const Drawing: ComponentType<Look & { 'aria-hidden': true }> = icons[name];
  return <Drawing aria-hidden {...look} />;
}
