import { renderHook } from '@testing-library/react-native';
import { useDeepCompareMemo } from './useDeepCompareMemo';

test('recomputes only when the dependencies are not deep-equal', () => {
  const { result, rerender } = renderHook(
    ({ ids }: { ids: string[] }) => useDeepCompareMemo(() => ({ count: ids.length }), [ids]),
    { initialProps: { ids: ['a'] } },
  );
  const first = result.current;
  rerender({ ids: ['a'] });
  expect(result.current).toBe(first);
  rerender({ ids: ['a', 'b'] });
  expect(result.current).toEqual({ count: 2 });
});
