import { act, renderHook } from '@testing-library/react-native';
import { type PollingTick, usePolling } from './usePolling';

type Callback = (tick: PollingTick) => unknown;

const poll = (callback: Callback, initialStart = true) =>
  renderHook((props: { callback: Callback }) => usePolling(props.callback, { initialStart }), {
    initialProps: { callback },
  });

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
const takes = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

beforeEach(() => jest.useFakeTimers({ now: 0 }));
afterEach(() => jest.useRealTimers());

test('ticks ten times with growing pauses', async () => {
  const times: number[] = [];
  const { result } = await poll(() => times.push(Date.now()));

  await pass(22_599);
  expect(result.current[0]).toBe(true);
  await pass(60_000);

  expect(times).toEqual([100, 600, 1600, 3100, 5100, 7600, 10_600, 14_100, 18_100, 22_600]);
  expect(result.current[0]).toBe(false);
});

test('the pause begins when a tick has ended', async () => {
  const times: number[] = [];
  await poll(async ({ count, stop }) => {
    times.push(Date.now());
    await takes(2000);
    if (count === 2) stop();
  });

  await pass(60_000);

  expect(times).toEqual([100, 2600]);
});

test('a new callback starts from tick 1, and the tick still running cannot stop it', async () => {
  const { rerender } = await poll(({ stop }) => takes(1000).then(stop));
  await pass(200);
  const counts: number[] = [];

  await rerender({ callback: ({ count }) => counts.push(count) });
  await pass(60_000);

  expect(counts).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9, 10]);
});

test('without initialStart it waits for start, and a new callback only takes over', async () => {
  const first = jest.fn();
  const { result, rerender, unmount } = await poll(first, false);
  await pass(1000);
  expect(first).not.toHaveBeenCalled();

  await act(() => result.current[1].start());
  await pass(100);
  const counts: number[] = [];
  await rerender({ callback: ({ count }) => counts.push(count) });
  await pass(500);
  await unmount();
  await pass(60_000);

  expect(first).toHaveBeenCalledTimes(1);
  expect(counts).toEqual([2]);
});
