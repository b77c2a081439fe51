import { useEffect, useEffectEvent } from 'react';

/** Hears where an arrow key points: one step to the right and down, back, or none. */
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
