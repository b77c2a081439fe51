import { useEffect, useEffectEvent } from 'react';
import { visibleInputs } from './textInputs.web';

export type UseEscapeKey = (onEscape: () => void) => void;

/** The fields in which somebody has typed. */
const typedIn = new WeakSet<EventTarget>();

const wouldLoseText = () =>
  visibleInputs().some((field) => typedIn.has(field) && field.value && field.type !== 'search');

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
    const remember = ({ target }: Event) => target && typedIn.add(target);
    window.addEventListener('keydown', handleKey);
    window.addEventListener('input', remember);
    return () => {
      window.removeEventListener('keydown', handleKey);
      window.removeEventListener('input', remember);
    };
  }, []);
};
