import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { AppState } from 'react-native';
import { ageOf } from '@/platform/device/ageOf';
import { afterInteractions } from '@/platform/lifecycle/afterInteractions';
import { isAway } from '@/platform/lifecycle/useAppState';

/** Returns true if it has cancelled what the effect was going to do. */
type CleanUp = () => boolean;
type Options = { delay?: number; interval?: number; shouldRunOnFocus?: boolean };

const NEVER_RAN = 0;

// A slow phone is not idle for a second after a change of tabs, because the spring that moves them is
// still at work long after they look at rest.
const TRANSITION_MS = 250;

/** For an effect: does the task after the screen's transition, unless the screen is left before. */
export function whenIdle(task: () => void): CleanUp {
  let hasBegun = false;
  const cancel = afterInteractions(() => {
    hasBegun = true;
    task();
  }, TRANSITION_MS);
  return () => {
    cancel();
    return !hasBegun;
  };
}

/**
 * Runs the effect `delay` ms after mount, and again on focus, when the app returns to the
 * foreground and every `interval` ms. Throttled to one run per `interval`; `shouldRunOnFocus`
 * bypasses the throttle on focus.
 */
export function useDelayedFocusEffect(
  // biome-ignore lint/suspicious/noConfusingVoidType: an effect may return nothing
  effect: () => CleanUp | void,
  { delay = 1000, interval = 60_000, shouldRunOnFocus = false }: Options = {},
) {
  const navigation = useNavigation();
  const memory = useRef({
    isFocused: false,
    lastRun: NEVER_RAN,
    cleanUp: undefined as CleanUp | undefined,
  });

  useEffect(() => {
    const screen = memory.current;
    let isAppActive = !isAway(AppState.currentState);
    let ticks: ReturnType<typeof setInterval> | undefined;

    function cleanUp() {
      // A cancelled run must not hold up the next one.
      if (screen.cleanUp?.()) screen.lastRun = NEVER_RAN;
      screen.cleanUp = undefined;
    }

    function run({ isForced }: { isForced: boolean }) {
      cleanUp();
      if (!isForced && ageOf(screen.lastRun) < interval) return;
      screen.lastRun = Date.now();
      restartTicks();
      screen.cleanUp = effect() ?? undefined;
    }

    function runIfSeen({ isForced }: { isForced: boolean }) {
      if (screen.isFocused && isAppActive) run({ isForced });
    }

    // Ticks count from the last run, so they need no throttle. It would skip a tick that comes a
    // millisecond early, which doubles the period.
    function restartTicks() {
      clearInterval(ticks);
      if (interval > 0) ticks = setInterval(() => runIfSeen({ isForced: true }), interval);
    }

    if (screen.lastRun === NEVER_RAN && navigation.isFocused()) screen.isFocused = true;

    const opening = setTimeout(() => {
      if (screen.lastRun === NEVER_RAN || (shouldRunOnFocus && screen.isFocused)) {
        run({ isForced: shouldRunOnFocus });
      }
      restartTicks();
    }, delay);

    const stopListening = [
      navigation.addListener('focus', () => {
        if (screen.isFocused) return;
        screen.isFocused = true;
        run({ isForced: shouldRunOnFocus });
      }),
      navigation.addListener('blur', () => {
        cleanUp();
        screen.isFocused = false;
      }),
    ];
    const appState = AppState.addEventListener('change', (state) => {
      isAppActive = !isAway(state);
      runIfSeen({ isForced: false });
    });

    return () => {
      cleanUp();
      clearTimeout(opening);
      clearInterval(ticks);
      appState.remove();
      for (const stop of stopListening) stop();
    };
  }, [navigation, effect, delay, interval, shouldRunOnFocus]);
}
