import { useEffect, useEffectEvent } from 'react';

/** Listens for arrow keys. Steps are 1 for right or down, -1 for left or up, otherwise 0. */
export type UseArrowKeys = (
  onArrow: (stepsRight: number, stepsDown: number, isShiftHeld: boolean) => void,
) => void;

export const useArrowKeys: UseArrowKeys = (onArrow) => {
  const handleKey = useEffectEvent((event: KeyboardEvent) => {
    const steps = STEPS.get(event.key);
    if (!steps) return;
    event.preventDefault();
    onArrow(...steps, event.shiftKey);
  });

  useEffect(() => {
    window.addEventListener('keydown', handleKey);
    return () => window.removeEventListener('keydown', handleKey);
  }, []);
};

const STEPS = new Map<string, [number, number]>([
  ['ArrowLeft', [-1, 0]],
  ['ArrowRight', [1, 0]],
  ['ArrowUp', [0, -1]],
  ['ArrowDown', [0, 1]],
]);
