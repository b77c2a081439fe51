import { useEffect, useEffectEvent } from 'react';
import { AppState, type AppStateStatus } from 'react-native';
import { random } from '../device/random';

/** `wasAway` means the previous state was inactive or background. */
type OnChange = (state: AppStateStatus, wasAway: boolean) => void;

/** Listens for app state changes. */
export function useAppState(onChange: OnChange) {
  const handleChange = useEffectEvent(onChange);
  useEffect(() => listenToAppState((...change) => handleChange(...change)), []);
}

/** `useAppState` for code outside components. Returns a function that stops listening. */
export function listenToAppState(onChange: OnChange) {
  let wasAway = isAway(AppState.currentState);
  const subscription = AppState.addEventListener('change', (state) => {
    noticeNewTimeZone();
    onChange(state, wasAway);
    wasAway = isAway(state);
  });
  return () => subscription.remove();
}

/**
 * On an iPhone that has moved to another time zone, Hermes keeps the old offset until it looks up a
 * date that it hasn't cached. A random one between 1970 and 2038 hardly ever is.
 */
const noticeNewTimeZone = () => new Date(random() * 2 ** 31 * 1000).getTimezoneOffset();

export const isAway = (state: AppStateStatus) => state === 'inactive' || state === 'background';
