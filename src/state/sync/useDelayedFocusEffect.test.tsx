import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react-native';
import { AppState, type AppStateStatus } from 'react-native';
import { useDelayedFocusEffect } from './useDelayedFocusEffect';

jest.useFakeTimers();

type Options = Parameters<typeof useDelayedFocusEffect>[1];

const Stack = createNativeStackNavigator();
const MINUTE = 60_000;

function Here({ effect, options }: { effect: () => () => boolean; options: Options }) {
  useDelayedFocusEffect(effect, options);
  return null;
}

/** Renders a screen that uses the effect, in a stack with a second screen to navigate to. */
function openScreen(options?: Options) {
  const cleanUp = jest.fn(() => false);
  const effect = jest.fn(() => cleanUp);
  const listen = jest.spyOn(AppState, 'addEventListener').mockClear();
  const navigation = createNavigationContainerRef();
  const tree = (current: Options) => (
    <NavigationContainer ref={navigation}>
      <Stack.Navigator>
        <Stack.Screen name="Here">{() => <Here effect={effect} options={current} />}</Stack.Screen>
        <Stack.Screen name="Elsewhere">{() => null}</Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>
  );
  const screen = render(tree(options));

  return {
    effect,
    cleanUp,
    wait: (ms: number) => act(() => jest.advanceTimersByTime(ms)),
    leave: () => act(() => navigation.navigate('Elsewhere' as never)),
    comeBack: () => act(() => navigation.goBack()),
    close: () => screen.unmount(),
    change: (next: Options) => screen.rerender(tree(next)),
    appBecomes: (state: AppStateStatus) =>
      act(() => {
        for (const [, listener] of listen.mock.calls) listener(state);
      }),
  };
}

test('runs after the delay, then on focus only if the interval has passed', () => {
  const { effect, wait, leave, comeBack } = openScreen({ delay: 100 });
  wait(99);
  expect(effect).toHaveBeenCalledTimes(0);
  wait(1);
  expect(effect).toHaveBeenCalledTimes(1);

  leave();
  wait(3 * MINUTE);
  comeBack();
  expect(effect).toHaveBeenCalledTimes(2);
  leave();
  wait(MINUTE - 1);
  comeBack();
  expect(effect).toHaveBeenCalledTimes(2);
});

test('runs every interval while the screen stays open, also if a tick comes a moment early', () => {
  const { effect, wait } = openScreen({ delay: 0 });
  wait(2 * MINUTE);
  expect(effect).toHaveBeenCalledTimes(3);
  jest.setSystemTime(Date.now() - 1);
  wait(MINUTE);
  expect(effect).toHaveBeenCalledTimes(4);
});

test('runs on focus after the clock was set back', () => {
  const { effect, wait, leave, comeBack } = openScreen({ delay: 0 });
  wait(0);
  leave();
  jest.setSystemTime(Date.now() - 24 * 60 * MINUTE);
  comeBack();
  expect(effect).toHaveBeenCalledTimes(2);
  leave();
  comeBack();
  expect(effect).toHaveBeenCalledTimes(2);
});

test('the interval counts from the last run, whatever caused it', () => {
  const { effect, wait, leave, comeBack } = openScreen({ delay: 0 });
  leave();
  wait(1.5 * MINUTE);
  comeBack();
  wait(MINUTE - 1);
  expect(effect).toHaveBeenCalledTimes(2);
  wait(1);
  expect(effect).toHaveBeenCalledTimes(3);
});

test('after a return to the foreground, runs every interval while the screen is focused', () => {
  const { effect, wait, appBecomes, leave } = openScreen({ delay: 0 });
  wait(0);
  appBecomes('background');
  wait(2 * MINUTE);
  expect(effect).toHaveBeenCalledTimes(1);
  appBecomes('active');
  expect(effect).toHaveBeenCalledTimes(2);
  wait(MINUTE);
  expect(effect).toHaveBeenCalledTimes(3);
  leave();
  wait(5 * MINUTE);
  expect(effect).toHaveBeenCalledTimes(3);
});

test('the first run happens even if the screen lost focus during the delay', () => {
  const { effect, wait, leave } = openScreen({ delay: 1000 });
  leave();
  wait(1000);
  expect(effect).toHaveBeenCalledTimes(1);
});

test('runs the cleanup once, on blur and on unmount', () => {
  const { cleanUp, wait, leave, comeBack, close } = openScreen({ delay: 0 });
  wait(0);
  leave();
  expect(cleanUp).toHaveBeenCalledTimes(1);
  wait(MINUTE);
  comeBack();
  expect(cleanUp).toHaveBeenCalledTimes(1);
  close();
  expect(cleanUp).toHaveBeenCalledTimes(2);
});

test('a run that was cancelled is made up for at the next opportunity', () => {
  const { effect, cleanUp, wait, leave, comeBack, change, appBecomes } = openScreen({ delay: 0 });
  wait(0);
  cleanUp.mockReturnValueOnce(true);
  leave();
  comeBack();
  expect(effect).toHaveBeenCalledTimes(2);

  cleanUp.mockReturnValueOnce(true);
  change({ delay: 100 });
  wait(100);
  expect(effect).toHaveBeenCalledTimes(3);

  // The return to the foreground itself cancels what the last run has scheduled.
  cleanUp.mockReturnValueOnce(true);
  appBecomes('background');
  appBecomes('active');
  expect(effect).toHaveBeenCalledTimes(4);
});

test('shouldRunOnFocus runs the effect without waiting for the interval', () => {
  const { effect, wait, leave, comeBack, change } = openScreen({ delay: 100 });
  wait(100);
  change({ delay: 100, shouldRunOnFocus: true });
  wait(100);
  expect(effect).toHaveBeenCalledTimes(2);
  leave();
  comeBack();
  expect(effect).toHaveBeenCalledTimes(3);

  change({ delay: 100 });
  wait(100);
  leave();
  comeBack();
  expect(effect).toHaveBeenCalledTimes(3);
});

test('an interval of 0 turns off both throttling and polling', () => {
  const { effect, wait, appBecomes, leave, comeBack } = openScreen({ delay: 0, interval: 0 });
  wait(0);
  appBecomes('active');
  leave();
  comeBack();
  expect(effect).toHaveBeenCalledTimes(3);
  wait(MINUTE);
  expect(effect).toHaveBeenCalledTimes(3);
});
