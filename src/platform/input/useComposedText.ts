import type { UseComposedText } from './useComposedText.web';

// The number pads of phones don't compose text.
export const useComposedText: UseComposedText = () => ({});
