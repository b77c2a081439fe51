import { createContext, type ReactNode, use, useState, useSyncExternalStore } from 'react';
import { listTransactionReducer, type TransactionAction } from './listTransactionReducer';
import { EMPTY_SCAFFOLD, type ListTransactionScaffold } from './scaffold';

// A store instead of React state: a save reads the amount that it has just flushed, and each
// component subscribes only to the part that it shows.
function createScaffoldStore() {
  let scaffold = EMPTY_SCAFFOLD;
  const listeners = new Set<() => void>();
  return {
    /** For event handlers. While rendering, use `useScaffold`. */
    getScaffold: () => scaffold,
    dispatchTransaction(action: TransactionAction) {
      scaffold = listTransactionReducer(scaffold, action);
      for (const listener of listeners) listener();
    },
    subscribe(listener: () => void) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
}

type ListTransaction = ReturnType<typeof createScaffoldStore> & { listId: string };

const ListTransactionContext = createContext<ListTransaction | null>(null);

/** Holds the editing state for the screens inside it. */
export function ListTransactionProvider({
  listId,
  children,
}: {
  listId: string;
  children: ReactNode;
}) {
  const [store] = useState(createScaffoldStore);
  return <ListTransactionContext value={{ ...store, listId }}>{children}</ListTransactionContext>;
}

/** The list id and the means to change the editing state. Changes of the state don't re-render. */
export function useListTransaction() {
  const context = use(ListTransactionContext);
  if (!context) throw new Error('useListTransaction is not used within ListTransactionProvider.');
  return context;
}

/** A part of the editing state. `select` must not build a new object or array. */
export function useScaffold<Part>(select: (scaffold: ListTransactionScaffold) => Part) {
  const { subscribe, getScaffold } = useListTransaction();
  return useSyncExternalStore(subscribe, () => select(getScaffold()));
}
