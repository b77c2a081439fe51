import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { type AppStore, makeStore } from '@/state/store';

/** Render options that provide the store: `renderHook(useUser, withStore(store))`. */
export const withStore = (store: AppStore = makeStore({ persist: false })) => ({
  wrapper: ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>,
});
