import { useEffect, useEffectEvent } from 'react';

export type UseEscapeKey = (onEscape: () => void) => void;

/** Listens behind everything else: a dialog or sheet that closes by this key keeps it to itself. */
export const useEscapeKey: UseEscapeKey = (onEscape) => {
  const handleKey = useEffectEvent((event: KeyboardEvent) => {
    const isTaken = event.defaultPrevented || document.querySelector('dialog[open]');
    if (event.key === 'Escape' && !isTaken) onEscape();
  });

  useEffect(() => {
    window.addEventListener('keydown', handleKey);
    return () => window.removeEventListener('keydown', handleKey);
  }, []);
};
