import { type ComponentType, lazy } from 'react';
import { loadAhead, loadLater } from '@/platform/laterCode';

/** A screen whose code is loaded when it is first shown: `lazyScreen(() => import('…'), 'ListScreen')`. */
export function lazyScreen<Name extends string, Props extends object>(
  load: () => Promise<{ [Key in NoInfer<Name>]: ComponentType<Props> }>,
  name: Name,
): ComponentType<Props> {
  loadAhead(load);
  return lazy<ComponentType<Props>>(async () => ({ default: (await loadLater(load))[name] }));
}
