import { I18nManager, type ViewStyle } from 'react-native';
import type { DirectionProvider as Provider, UseIsRightToLeft } from './layoutDirection.web';

// Phones take the layout direction (LTR or RTL) from the system language at app start.
export const DirectionProvider: Provider = ({ children }) => children;

export const useIsRightToLeft: UseIsRightToLeft = () => I18nManager.isRTL;

export const LEFT_TO_RIGHT: ViewStyle = { direction: 'ltr' };
