import { type Action, legacy_createStore as createStore } from '@reduxjs/toolkit';
import { createContext, type ReactNode, use, useState, useSyncExternalStore } from 'react';
import { type SinglePaymentRequestReducerState, singlePaymentRequestReducer } from './requestDraft';
import { createRequestSender } from './requestSender';
import { shareRecalculateAction } from './shareReducer';

function setupStore() {
  const store = createStore(singlePaymentRequestReducer);
  return {
    ...store,
    /** Changes the total or the shares. With `updateFractional`, the total may follow the shares. */
    changeSplit(action: Action, updateFractional = false) {
      store.dispatch(action);
      store.dispatch(shareRecalculateAction({ updateFractional }));
    },
    sendThunk: createRequestSender(),
  };
}

type RequestDraftStore = ReturnType<typeof setupStore> & {
  /** Forgets the request once it is sent: the browser's history can lead to its form again. */
  startAnew: () => void;
};

const StoreContext = createContext<RequestDraftStore | null>(null);

/** Holds the request that the screens inside it compose. It is never persisted. */
export function RequestDraftProvider({ children }: { children: ReactNode }) {
  const [store, setStore] = useState(setupStore);
  const startAnew = () => setStore(setupStore());
  return <StoreContext value={{ ...store, startAnew }}>{children}</StoreContext>;
}

export function useSinglePaymentRequestStore() {
  const store = use(StoreContext);
  if (!store) throw new Error('The screen is not within RequestDraftProvider.');
  return store;
}

/** A part of the draft. `select` must not build a new object or array. */
export function useSinglePaymentRequestSelector<Part>(
  select: (draft: SinglePaymentRequestReducerState) => Part,
) {
  const { subscribe, getState } = useSinglePaymentRequestStore();
  return useSyncExternalStore(subscribe, () => select(getState()));
}
