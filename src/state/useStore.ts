import { useAppDispatch } from './hooks';
import { RESETS } from './logout';

/** `resetStore` clears the account's data. React batches the dispatches into one re-render. */
export function useStore() {
  const dispatch = useAppDispatch();
  return {
    resetStore: () => {
      for (const reset of RESETS) dispatch(reset());
    },
  };
}
