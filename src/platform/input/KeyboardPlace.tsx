import type { ViewStyle } from 'react-native';
import type { KeyboardPlaceProps } from './KeyboardPlace.web';

/** Phones manage the focus of a hardware keyboard themselves. */
export const KeyboardPlace = ({ children }: KeyboardPlaceProps) => children;

export const OUT_OF_REACH: ViewStyle = {};
