import { useAppDispatch } from './hooks';
import { RESETS } from './logout';

/** `resetStore` forgets what belongs to the account. React draws once, after all of it. */
export function useStore() {
  const dispatch = useAppDispatch();
  return {
    resetStore: () => {
      for (const reset of RESETS) dispatch(reset());
    },
  };
}
