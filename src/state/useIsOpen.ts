import { useEffect, useEffectEvent, useRef } from 'react';

/**
 * Returns a function that tells whether the screen is still open, be it beneath another one. `onClose` is
 * called as it closes.
 */
export function useIsOpen(onClose?: () => void) {
  const isOpen = useRef(true);
  const close = useEffectEvent(() => onClose?.());
  useEffect(() => {
    // React's strict mode runs the effect twice.
    isOpen.current = true;
    return () => {
      isOpen.current = false;
      close();
    };
  }, []);
  return () => isOpen.current;
}
