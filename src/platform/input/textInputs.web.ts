type TextInputPosition = {
  /** The index of the focused input among the screen's text inputs. */
  current: number;
  count: number;
};

export type WatchFocusedInput = (listener: (position: TextInputPosition) => void) => () => void;
export type MoveFocus = (direction: 'next' | 'prev') => void;

export const FIELD = 'input, textarea';

/**
 * Scrolls to the focused field after its room has become smaller. Only to a field with the focus, because
 * the Tab key goes on from the element that was scrolled to last.
 */
export function showFocusedField() {
  const focused = document.activeElement;
  if (focused?.matches(FIELD)) focused.scrollIntoView({ block: 'nearest' });
}

/** The inputs of the top screen. Screens below it are hidden. */
export const visibleInputs = () =>
  [...document.querySelectorAll<HTMLInputElement | HTMLTextAreaElement>(FIELD)].filter(
    (input) => input.offsetParent && getComputedStyle(input).visibility === 'visible',
  );

const typedIn = new WeakSet<EventTarget>();
document.addEventListener('input', ({ target }) => target && typedIn.add(target));

/** Whether somebody has started to fill in the form in front. */
export const wouldLoseText = () =>
  visibleInputs().some((field) => typedIn.has(field) && field.value && field.type !== 'search');

// `role="form"` makes a real form, which a browser submits by loading the page anew.
document.addEventListener('submit', (event) => event.preventDefault());

/** A key that is held down repeats itself, and would go through all fields and press the button. */
function ignoreHeldEnter(event: KeyboardEvent) {
  const isField = event.target instanceof HTMLInputElement;
  if (isField && event.key === 'Enter' && event.repeat) event.preventDefault();
}

// In the capture phase, so that react-native-web finds the event already prevented.
document.addEventListener('keydown', ignoreHeldEnter, { capture: true });

const placeOfFocus = (inputs: Element[]) => inputs.indexOf(document.activeElement as Element);

export const watchFocusedInput: WatchFocusedInput = (listener) => {
  const report = () => {
    const inputs = visibleInputs();
    const current = placeOfFocus(inputs);
    if (current >= 0) listener({ current, count: inputs.length });
  };
  document.addEventListener('focusin', report);
  return () => document.removeEventListener('focusin', report);
};

// After the last input, react-native-web itself removes the focus when Enter is pressed.
export const moveFocus: MoveFocus = (direction) => {
  const inputs = visibleInputs();
  inputs[placeOfFocus(inputs) + (direction === 'next' ? 1 : -1)]?.focus();
};
