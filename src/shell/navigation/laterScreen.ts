import { type ComponentType, lazy } from 'react';
import { afterInteractions } from '@/platform/lifecycle/afterInteractions';
import { loadAhead, loadLater } from '@/platform/lifecycle/laterCode';
import { splashHidden } from '@/platform/lifecycle/splashHidden';

type Bundle = typeof import('./screenBundle');

let bundle: Bundle | undefined;

async function importBundle() {
  bundle ??= await import('./screenBundle');
  return bundle;
}

/** Once this has resolved, every `laterScreen` renders without suspending. */
export const loadLaterScreens = () => loadLater(importBundle);

export const preloadLaterScreens = () => loadAhead(runAhead);

/** The first press on a list or on its add button would otherwise wait until their modules have run. */
async function runAhead() {
  const screens = await importBundle();
  await splashHidden;
  afterInteractions(() => void screens.ListScreen);
  afterInteractions(() => void screens.TransactionNavigator);
}

/** A screen of `screenBundle.ts`, whose code is not part of the start-up. */
export function laterScreen<Name extends keyof Bundle>(name: Name) {
  const pick = (screens: Bundle) => ({ default: screens[name] as ComponentType });
  const Screen = lazy(() => (bundle ? resolved(pick(bundle)) : loadLaterScreens().then(pick)));
  return Screen as unknown as Bundle[Name];
}

// React suspends on every real promise, even a resolved one, and then shows the content up to
// 300 ms late. A thenable that calls back synchronously doesn't suspend.
const resolved = <Value>(value: Value) =>
  // biome-ignore lint/suspicious/noThenProperty: it has to be a thenable
  ({ then: (onFulfilled: (value: Value) => void) => onFulfilled(value) }) as Promise<Value>;
