import { useNavigation } from '@react-navigation/native';
import { useIsOpen } from '@/state/useIsOpen';

/**
 * Returns a function that tells whether the screen or sheet of a press is still in front. Ask it when the
 * press has waited for the server and would now open something: the user may have begun something else.
 */
export function useIsInFront() {
  const screen = useNavigation();
  const isOpen = useIsOpen();
  return () => isOpen() && screen.isFocused();
}
