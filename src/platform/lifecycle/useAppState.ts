import { useEffect, useEffectEvent } from 'react';
import { AppState, type AppStateStatus } from 'react-native';

/** Hears when the app comes to the front or leaves it, and whether it was away until then. */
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

const isAway = (state: AppStateStatus) => state === 'inactive' || state === 'background';
