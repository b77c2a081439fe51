import { useEffect, useEffectEvent } from 'react';

export type UseEscapeKey = (onEscape: () => void) => void;

/** Listens for the Escape key, unless another handler or an open dialog or sheet takes it. */
export const useEscapeKey: UseEscapeKey = (onEscape) => {
  const handleKey = useEffectEvent((event: KeyboardEvent) => {
    const isTaken = event.defaultPrevented || document.querySelector('dialog[open]');
    if (event.key !== 'Escape' || isTaken) return;
    event.preventDefault();
    onEscape();
  });

  useEffect(() => {
    window.addEventListener('keydown', handleKey);
    return () => window.removeEventListener('keydown', handleKey);
  }, []);
};
