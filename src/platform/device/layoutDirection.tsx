import { reloadAppAsync } from 'expo';
import { useEffect, useState } from 'react';
import { I18nManager, type TurboModule, TurboModuleRegistry, type ViewStyle } from 'react-native';
import type { DirectionProvider as Provider, UseIsRightToLeft } from './layoutDirection.web';

interface NativeI18nManager extends TurboModule {
  getConstants(): { isRTL: boolean };
}

const hasChanged = () => {
  const { isRTL } =
    TurboModuleRegistry.getEnforcing<NativeI18nManager>('I18nManager').getConstants();
  return isRTL !== I18nManager.isRTL;
};

/**
 * Phones take the layout direction (LTR or RTL) from the system language when the app starts
 * (`app.config.ts`). After a change of that language, Android only mounts the app anew, while
 * React Native and its libraries keep the old direction until their code is loaded again.
 */
export const DirectionProvider: Provider = ({ children }) => {
  const [isOutdated] = useState(hasChanged);
  useEffect(() => {
    if (isOutdated) reloadAppAsync('The layout direction has changed.');
  }, [isOutdated]);
  return isOutdated ? null : children;
};

export const useIsRightToLeft: UseIsRightToLeft = () => I18nManager.isRTL;

export const LEFT_TO_RIGHT: ViewStyle = { direction: 'ltr' };
