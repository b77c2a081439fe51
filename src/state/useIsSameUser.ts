import { useStore } from 'react-redux';
import { useAppSelector } from './hooks';
import type { RootState } from './types';

/**
 * Returns a function that tells whether the user for whom the component was rendered is still signed in. A
 * handler keeps the function of its press, so what ends late says nothing to the next user. A sign-in
 * changes nothing: what was begun before it belongs to the same person.
 */
export function useIsSameUser() {
  const { getState } = useStore<RootState>();
  const userId = useAppSelector(({ user }) => user.id);
  return () => userId === '' || userId === getState().user.id;
}
