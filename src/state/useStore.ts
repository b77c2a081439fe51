import { useAppDispatch } from './hooks';
import { resetStoreThunk } from './logout';

export function useStore() {
  const dispatch = useAppDispatch();
  return { resetStore: () => dispatch(resetStoreThunk()) };
}
