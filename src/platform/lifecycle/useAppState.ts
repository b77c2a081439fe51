import { useEffect, useEffectEvent } from 'react';
import { AppState, type AppStateStatus } from 'react-native';
import { random } from '../device/random';

/** Listens for app state changes. `wasAway` means the previous state was inactive or background. */
export function useAppState(onChange: (state: AppStateStatus, wasAway: boolean) => void) {
  const handleChange = useEffectEvent(onChange);

  useEffect(() => {
    let wasAway = isAway(AppState.currentState);
    const subscription = AppState.addEventListener('change', (state) => {
      noticeNewTimeZone();
      handleChange(state, wasAway);
      wasAway = isAway(state);
    });
    return () => subscription.remove();
  }, []);
}

/**
 * On an iPhone that has moved to another time zone, Hermes keeps the old offset until it looks up a
 * date that it hasn't cached. A random one between 1970 and 2038 hardly ever is.
 */
const noticeNewTimeZone = () => new Date(random() * 2 ** 31 * 1000).getTimezoneOffset();

export const isAway = (state: AppStateStatus) => state === 'inactive' || state === 'background';
