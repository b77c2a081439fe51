import { useEffect, useEffectEvent } from 'react';
import { BackHandler } from 'react-native';
import type { UseBackButton } from './useBackButton.web';

export const useBackButton: UseBackButton = (onBack, isActive) => {
  const handleBack = useEffectEvent(onBack);

  useEffect(() => {
    if (!isActive) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      handleBack();
      return true;
    });
    return () => subscription.remove();
  }, [isActive]);
};
