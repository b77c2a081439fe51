import { act, renderHook } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { moveTo } from '@/testing/timeZone';
import { useToday } from './useToday';

const HOUR = 3_600_000;
const MINUTE = 60_000;

test('the day follows midnight, also after a move to another time zone', () => {
  jest.useFakeTimers({ now: new Date('2024-05-15T23:00:00') });
  const { result } = renderHook(useToday);
  act(() => jest.advanceTimersByTime(HOUR));
  expect(result.current).toBe('2024-05-16');

  moveTo('America/Los_Angeles');
  act(() => jest.mocked(AppState.addEventListener).mock.lastCall?.[1]('active'));
  expect(result.current).toBe('2024-05-15');
  act(() => jest.advanceTimersByTime(3 * HOUR));
  expect(result.current).toBe('2024-05-16');
});

test('a laptop that slept through midnight shows the new day within a minute', () => {
  jest.useFakeTimers({ now: new Date('2024-05-15T18:00:00') });
  const { result } = renderHook(useToday);
  // Timers stand still meanwhile, and the browser's tab was visible all the time.
  jest.setSystemTime(new Date('2024-05-16T08:00:00'));
  act(() => jest.advanceTimersByTime(MINUTE));
  expect(result.current).toBe('2024-05-16');
});
