import { useEffect, useEffectEvent } from 'react';
import { AppState, type AppStateStatus } from 'react-native';

/** Listens for app state changes. `wasAway` means the previous state was inactive or background. */
export function useAppState(onChange: (state: AppStateStatus, wasAway: boolean) => void) {
  const handleChange = useEffectEvent(onChange);

  useEffect(() => {
    let wasAway = isAway(AppState.currentState);
    const subscription = AppState.addEventListener('change', (state) => {
      handleChange(state, wasAway);
      wasAway = isAway(state);
    });
    return () => subscription.remove();
  }, []);
}

export const isAway = (state: AppStateStatus) => state === 'inactive' || state === 'background';
