import type { ArrowKeyProps, TabStopProps, UseArrowKeys } from './useArrowKeys.web';

// Arrow keys are not handled on phones.
export const useArrowKeys: UseArrowKeys = () => undefined;
export const arrowKeyProps: ArrowKeyProps = () => ({});
export const tabStopProps: TabStopProps = () => ({});
