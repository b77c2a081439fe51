import type { ArrowKeyProps, UseArrowKeys } from './useArrowKeys.web';

// Arrow keys are not handled on phones.
export const useArrowKeys: UseArrowKeys = () => undefined;
export const arrowKeyProps: ArrowKeyProps = () => ({});
