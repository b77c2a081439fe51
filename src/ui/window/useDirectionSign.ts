import { useIsRightToLeft } from '@/platform/device/layoutDirection';

/** The factor for horizontal movements, which a right-to-left layout doesn't mirror by itself. */
export const useDirectionSign = () => (useIsRightToLeft() ? -1 : 1);
