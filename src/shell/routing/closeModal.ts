import { Platform } from 'react-native';
import type { AppNavigation } from './screenParams';

// Browsers don't animate and report no transition. On phones the event can get lost, because it is
// sent to a screen that has unmounted.
const LONGEST_TRANSITION_MS = Platform.OS === 'web' ? 0 : 500;

/** Closes the modal with all its screens. Resolves once it has slid away. */
export const closeModal = (navigation: AppNavigation) =>
  new Promise<void>((resolve) => {
    const timer = setTimeout(finish, LONGEST_TRANSITION_MS);
    const removeListener = navigation.addListener('transitionEnd', finish);
    function finish() {
      clearTimeout(timer);
      removeListener();
      resolve();
    }
    navigation.goBack();
  });
