import { I18nManager } from 'react-native';
import type { DirectionProvider as Provider, UseIsRightToLeft } from './layoutDirection.web';

// Phones take the direction from the system's language when the app starts.
export const DirectionProvider: Provider = ({ children }) => children;

export const useIsRightToLeft: UseIsRightToLeft = () => I18nManager.isRTL;
