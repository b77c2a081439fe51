import type { UseEscapeKey } from './useEscapeKey.web';

/** Phones have a back button or a gesture, which the navigation follows. */
export const useEscapeKey: UseEscapeKey = () => undefined;
