import { useEffect, useEffectEvent } from 'react';

/** Steps are 1 for right or down, -1 for left or up, otherwise 0. */
type OnArrow = (stepsRight: number, stepsDown: number, isShiftHeld: boolean) => void;

/** Listens for arrow keys, wherever the focus is. */
export type UseArrowKeys = (onArrow: OnArrow) => void;

/** Props for a view that listens for arrow keys while the focus is inside it. */
export type ArrowKeyProps = (onArrow: OnArrow) => object;

export const useArrowKeys: UseArrowKeys = (onArrow) => {
  const handleKey = useEffectEvent((event: KeyboardEvent) => report(event, onArrow));

  useEffect(() => {
    window.addEventListener('keydown', handleKey);
    return () => window.removeEventListener('keydown', handleKey);
  }, []);
};

export const arrowKeyProps: ArrowKeyProps = (onArrow) => ({
  onKeyDown: (event: KeyboardEvent) => report(event, onArrow),
});

function report(event: KeyboardEvent, onArrow: OnArrow) {
  const steps = STEPS.get(event.key);
  if (!steps) return;
  event.preventDefault();
  onArrow(...steps, event.shiftKey);
}

const STEPS = new Map<string, [number, number]>([
  ['ArrowLeft', [-1, 0]],
  ['ArrowRight', [1, 0]],
  ['ArrowUp', [0, -1]],
  ['ArrowDown', [0, 1]],
]);
