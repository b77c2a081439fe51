import { renderHook } from '@testing-library/react-native';
import { useStableCallback } from './useStableCallback';

test('the function stays the same and sees the values of the latest render', () => {
  const { result, rerender } = renderHook(
    (rate: number) => useStableCallback((amount: number) => amount * rate),
    { initialProps: 2 },
  );
  const first = result.current;
  rerender(3);
  expect(result.current).toBe(first);
  expect(first(10)).toBe(30);
});
