import { runCheck } from '@/testing/runCheck';

const check = (sources: Record<string, string>) => runCheck('scripts/checkWorklets.mjs', sources);

const hook = (body: string) => `
  import { clamp } from 'es-toolkit/math';
  import { Gesture } from 'react-native-gesture-handler';
  import { useAnimatedStyle, withSpring } from 'react-native-reanimated';
  import { scheduleOnRN } from 'react-native-worklets';
  import { half } from './half';
  export function useMotion(x) { ${body} }`;

test('everything that would crash on the UI thread is reported', () => {
  const { status, problems } = check({
    'parameter.ts': hook("return function settle(to = x.get()) { 'worklet'; x.set(to); };"),
    'global.ts': hook('return useAnimatedStyle(() => ({ width: window.innerWidth }));'),
    'import.ts': hook('return useAnimatedStyle(() => ({ top: clamp(x.get(), 0, 1) }));'),
    'local.ts': hook(
      'const top = () => x.get(); return [top, useAnimatedStyle(() => ({ top: top() }))];',
    ),
    'callback.ts': hook('return useAnimatedStyle(() => ({ inset: x.get().map((n) => -n) }));'),
  });

  expect(problems).toEqual([
    expect.stringMatching(/^parameter.ts: a default parameter reads x /),
    'global.ts: the UI thread has no global window',
    expect.stringMatching(/^import.ts: clamp is not a worklet/),
    expect.stringMatching(/^local.ts: top is not a worklet/),
    expect.stringMatching(/^callback.ts: the callback _temp is not a worklet/),
  ]);
  expect(status).toBe(1);
});

test('other worklets, and functions that are sent to the JS thread, pass', () => {
  const result = check({
    'half.ts': "export function half(n) { 'worklet'; return n / 2; }",
    'gesture.ts': hook('return Gesture.Tap().onEnd(() => clamp(x, 0, 1)).runOnJS(true);'),
    'fine.ts': hook(`const report = () => x.onMove();
      return useAnimatedStyle(() => {
        scheduleOnRN(report);
        const inset = x.get().map((n) => { 'worklet'; return -n; });
        return { top: withSpring(half(Math.max(...inset))) };
      });`),
  });
  expect(result).toEqual({ status: 0, problems: [] });
});
