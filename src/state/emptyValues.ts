// Fallbacks for selectors and callbacks. Their references are stable, which avoids re-renders.
export const EMPTY_ARRAY = Object.freeze([]) as never[];
export const EMPTY_OBJECT: Record<string, never> = Object.freeze({});
/** Unused. Optional callbacks are called with `?.`. */
export const NOOP_VOID = () => null;
