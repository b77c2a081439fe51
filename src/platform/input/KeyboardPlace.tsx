import type { KeyboardPlaceProps } from './KeyboardPlace.web';

/** Phones move the focus of a connected keyboard by themselves. */
export const KeyboardPlace = ({ children }: KeyboardPlaceProps) => children;
