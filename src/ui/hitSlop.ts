/** Extends the touch area of a small button. */
export const HIT_SLOP = { top: 10, bottom: 10, left: 10, right: 10 };
export const HIT_SLOP_VERTICAL = { top: 10, bottom: 10, left: 0, right: 0 };
