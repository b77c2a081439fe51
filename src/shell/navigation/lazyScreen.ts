import { type ComponentType, lazy } from 'react';

/** A screen whose code is loaded when it is first shown: `lazyScreen(() => import('…'), 'ListScreen')`. */
export const lazyScreen = <Name extends string, Props extends object>(
  load: () => Promise<{ [Key in NoInfer<Name>]: ComponentType<Props> }>,
  name: Name,
): ComponentType<Props> =>
  lazy<ComponentType<Props>>(async () => ({ default: (await load())[name] }));
