import { useEffect, useEffectEvent } from 'react';

/** While active, handles the back button instead of the navigator. The last activated one wins. */
export type UseBackButton = (onBack: () => void, isActive: boolean) => void;

type Listener = (event: PopStateEvent) => void;
const listeners: Listener[] = [];

// Added at import time, so that it gets popstate before the navigator's listener does.
window.addEventListener('popstate', (event) => listeners.at(-1)?.(event));

// The browser's back button can't be cancelled: popstate fires after the history has moved. So we
// hide the event from the navigator and return to the previous history entry.
export const useBackButton: UseBackButton = (onBack, isActive) => {
  const handleBack = useEffectEvent(onBack);

  useEffect(() => {
    // Older browsers lack the Navigation API, which `traverseTo` needs.
    const { navigation }: { navigation?: Navigation } = window;
    if (!isActive || !navigation?.currentEntry) return;

    // On the app's first history entry, back would leave the site. A duplicate entry prevents that.
    const below = navigation.entries()[navigation.currentEntry.index - 1];
    if (!below?.sameDocument) window.history.pushState(window.history.state, '');
    const { key } = navigation.currentEntry;

    const returnToPage = async (event: PopStateEvent) => {
      event.stopImmediatePropagation();
      if (navigation.currentEntry?.key === key) return;
      await navigation.traverseTo(key).finished;
      handleBack();
    };

    listeners.push(returnToPage);
    return () => {
      listeners.splice(listeners.indexOf(returnToPage), 1);
    };
  }, [isActive]);
};
