import { useEffect, useEffectEvent } from 'react';

/** While active, takes the back button from the navigation. What became active last comes first. */
export type UseBackButton = (onBack: () => void, isActive: boolean) => void;

type Listener = (event: PopStateEvent) => void;
const listeners: Listener[] = [];

// There from the start, to hear of it before the navigation does.
window.addEventListener('popstate', (event) => listeners.at(-1)?.(event));

// No browser asks before it goes back. It has gone when we hear of it, so we return, and keep the
// navigation from following in the meantime.
export const useBackButton: UseBackButton = (onBack, isActive) => {
  const handleBack = useEffectEvent(onBack);

  useEffect(() => {
    // Older browsers can't return to a given page.
    const { navigation }: { navigation?: Navigation } = window;
    if (!isActive || !navigation?.currentEntry) return;

    // Below the first page of the app lies another site. A copy keeps the browser from leaving.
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
