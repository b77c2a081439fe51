import * as icons from './icons';

export type IconName = keyof typeof icons;

type IconProps = { name: IconName; size?: number; color: string };

export function Icon({ name, size = 24, color }: IconProps) {
  // biome-ignore lint/performance/noDynamicNamespaceImportAccess: icons.ts lists only what the app draws.
  const Drawing = icons[name];
  return <Drawing size={size} color={color} />;
}
