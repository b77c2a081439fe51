import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { AppState } from 'react-native';

type CleanUp = () => void;
type Options = { delay?: number; interval?: number; shouldRunOnFocus?: boolean };

const NEVER_RAN = 0;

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
    // Set only by AppState events, so it is false until the app first returns from the background.
    isAppActive: false,
    nextRun: NEVER_RAN,
    cleanUp: undefined as CleanUp | undefined,
  });

  useEffect(() => {
    const screen = memory.current;
    let ticks: ReturnType<typeof setInterval> | undefined;

    function cleanUp() {
      screen.cleanUp?.();
      screen.cleanUp = undefined;
    }

    function run({ isForced }: { isForced: boolean }) {
      cleanUp();
      const now = Date.now();
      if (!isForced && now < screen.nextRun) return;
      screen.nextRun = now + interval;
      screen.cleanUp = effect() ?? undefined;
    }

    function runIfSeen() {
      if (screen.isFocused && screen.isAppActive) run({ isForced: false });
    }

    if (screen.nextRun === NEVER_RAN && navigation.isFocused()) screen.isFocused = true;

    const opening = setTimeout(() => {
      if (screen.nextRun === NEVER_RAN || (shouldRunOnFocus && screen.isFocused)) {
        run({ isForced: shouldRunOnFocus });
      }
      if (interval > 0) ticks = setInterval(runIfSeen, interval);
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
      screen.isAppActive = state === 'active';
      runIfSeen();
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
