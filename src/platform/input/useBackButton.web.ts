import { useEffect, useEffectEvent } from 'react';
import { startAtCurrentEntry } from '../lifecycle/reload.web';

/** While active, handles the back button instead of the navigator. The last activated one wins. */
export type UseBackButton = (onBack: () => void, isActive: boolean) => void;

type Listener = (event: PopStateEvent) => void;
const listeners: Listener[] = [];

// Added at import time, so that it gets popstate before the navigator's listener does.
window.addEventListener('popstate', (event) => listeners.at(-1)?.(event));

// Safari has it only since version 26.2, and Firefox since 147.
const { navigation }: { navigation?: Navigation } = window;

/** The key of the current history entry. Without the Navigation API, the id that the navigator gave it. */
const currentKey = (): string => navigation?.currentEntry?.key ?? window.history.state?.id;

// The browser's back button can't be cancelled: popstate fires after the history has moved. So we
// hide the event from the navigator and return to the previous history entry.
export const useBackButton: UseBackButton = (onBack, isActive) => {
  const handleBack = useEffectEvent(onBack);

  useEffect(() => {
    if (!isActive) return;

    // On the app's first history entry, back would leave the site. A duplicate entry prevents that.
    if (navigation?.currentEntry) {
      const below = navigation.entries()[navigation.currentEntry.index - 1];
      if (!below?.sameDocument) {
        window.history.pushState(window.history.state, '');
        startAtCurrentEntry();
      }
    }
    const key = currentKey();

    let isReturning = false;
    const returnToPage = (event: PopStateEvent) => {
      event.stopImmediatePropagation();
      if (currentKey() !== key) {
        isReturning = true;
        // Not within the event, where it has crashed the page in WebKit.
        setTimeout(() => {
          if (navigation) navigation.traverseTo(key);
          // Somebody can have gone back several entries, so this repeats until the page is reached.
          else window.history.forward();
        });
      } else if (isReturning) {
        isReturning = false;
        handleBack();
      }
    };

    listeners.push(returnToPage);
    return () => {
      listeners.splice(listeners.indexOf(returnToPage), 1);
    };
  }, [isActive]);
};
