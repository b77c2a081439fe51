import type { UseEscapeKey } from './useEscapeKey.web';

/** No-op: phones have a back button or gesture, which the navigator handles. */
export const useEscapeKey: UseEscapeKey = () => undefined;
