import type { UseArrowKeys } from './useArrowKeys.web';

/** No-op: arrow keys are not handled on phones. */
export const useArrowKeys: UseArrowKeys = () => undefined;
