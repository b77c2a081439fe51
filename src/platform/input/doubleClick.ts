import type { BackButtonProps } from './doubleClick.web';

// Only browsers need the double-click guard.
export const backButtonProps: BackButtonProps = {};
