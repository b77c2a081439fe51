import type { Store } from '@reduxjs/toolkit';
import type { RootState } from '../types';

export type PersistedStore = Store<RootState>;

export type Persistor = {
  /** Resolves once the persisted state is restored or has failed to load. Never rejects. */
  restored: Promise<void>;
  /** Persists pending changes now instead of after the usual delay. */
  flush: () => Promise<void>;
};

export const combinePersistors = (persistors: Persistor[]): Persistor => ({
  restored: Promise.all(persistors.map(({ restored }) => restored)).then(() => undefined),
  flush: async () => {
    await Promise.all(persistors.map(({ flush }) => flush()));
  },
});
