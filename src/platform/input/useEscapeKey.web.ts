import { useEffect, useEffectEvent } from 'react';
import { wouldLoseText } from './textInputs.web';

export type UseEscapeKey = (onEscape: () => void) => void;

/**
 * Listens for the Escape key, unless another handler or an open dialog or sheet takes it. A form that
 * somebody has started to fill in is left only by its buttons, so that nothing typed is lost.
 */
export const useEscapeKey: UseEscapeKey = (onEscape) => {
  const handleKey = useEffectEvent((event: KeyboardEvent) => {
    const isTaken = event.defaultPrevented || document.querySelector('dialog[open]');
    if (event.key !== 'Escape' || isTaken || wouldLoseText()) return;
    event.preventDefault();
    onEscape();
  });

  useEffect(() => {
    window.addEventListener('keydown', handleKey);
    return () => window.removeEventListener('keydown', handleKey);
  }, []);
};
