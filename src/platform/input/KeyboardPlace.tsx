import type { KeyboardPlaceProps } from './KeyboardPlace.web';

/** Phones manage the focus of a hardware keyboard themselves. */
export const KeyboardPlace = ({ children }: KeyboardPlaceProps) => children;
