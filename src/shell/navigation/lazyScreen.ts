import { type ComponentType, lazy } from 'react';
import { loadAhead, loadLater } from '@/platform/lifecycle/laterCode';

/**
 * A screen whose code is loaded when it is first shown: `lazyScreen(() => import('…'), 'ListScreen')`.
 * After `load()` has ended, it shows without a wait.
 */
export function lazyScreen<Name extends string, Code extends Record<Name, ComponentType<never>>>(
  load: () => Promise<Code>,
  name: Name,
) {
  let loaded: { default: ComponentType } | undefined;
  const keep = async (loading: Promise<Code>) => {
    loaded ??= { default: (await loading)[name] as ComponentType };
    return loaded;
  };
  const loadScreen = async () => loaded ?? keep(loadLater(load));
  loadAhead(() => keep(load()));
  const Screen = lazy(() => (loaded ? atOnce(loaded) : loadScreen()));
  return Object.assign(Screen as unknown as Code[Name], { load: loadScreen });
}

// React shows what it had to wait for up to 300 ms late, and waits for every real promise.
const atOnce = <Value>(value: Value) =>
  // biome-ignore lint/suspicious/noThenProperty: it is to be taken for a promise
  ({ then: (onFulfilled: (value: Value) => void) => onFulfilled(value) }) as Promise<Value>;
