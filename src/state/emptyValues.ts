// What selectors and callbacks fall back to: always the same object, so that nothing redraws.
export const EMPTY_ARRAY = Object.freeze([]) as never[];
export const EMPTY_OBJECT: Record<string, never> = Object.freeze({});
export const NOOP_VOID = () => null;
