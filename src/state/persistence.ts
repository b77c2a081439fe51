import type { Action, Reducer, Store } from '@reduxjs/toolkit';

export type Persistor = {
  /** Ends once the stored state is in the store; never fails. */
  restored: Promise<void>;
  /** Writes what has changed now instead of after the usual pause. */
  flush: () => Promise<void>;
};

export const restorable = <State>(reducer: Reducer<State>): Reducer<State, Action> => reducer;

export function persistStore(_store: Store): Persistor {
  throw new Error('The state cannot be stored yet.');
}
