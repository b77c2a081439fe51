import { useEffect, useEffectEvent } from 'react';

/** Steps are 1 for right or down, -1 for left or up, otherwise 0. */
type OnArrow = (stepsRight: number, stepsDown: number, isShiftHeld: boolean) => void;

/** Listens for arrow keys, wherever the focus is. */
export type UseArrowKeys = (onArrow: OnArrow) => void;

/** Props for a view that listens for arrow keys while the focus is inside it. */
export type ArrowKeyProps = (onArrow: OnArrow) => object;

/** Props for a choice in a group of which the Tab key reaches one only. Arrow keys reach the others. */
export type TabStopProps = (isStop: boolean) => { tabIndex?: 0 | -1 };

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

export const tabStopProps: TabStopProps = (isStop) => ({ tabIndex: isStop ? 0 : -1 });

function report(event: KeyboardEvent, onArrow: OnArrow) {
  const steps = stepsOf(event);
  if (!steps) return;
  event.preventDefault();
  onArrow(...steps, event.shiftKey);
}

/** How far an arrow key goes to the right and down. With Alt or Command it belongs to the browser. */
export const stepsOf = ({ key, altKey, ctrlKey, metaKey }: KeyboardEvent) =>
  altKey || ctrlKey || metaKey ? undefined : STEPS.get(key);

const STEPS = new Map<string, [number, number]>([
  ['ArrowLeft', [-1, 0]],
  ['ArrowRight', [1, 0]],
  ['ArrowUp', [0, -1]],
  ['ArrowDown', [0, 1]],
]);
