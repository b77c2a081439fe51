import type { UseArrowKeys } from './useArrowKeys.web';

/** Phones are used by touch. */
export const useArrowKeys: UseArrowKeys = () => undefined;
