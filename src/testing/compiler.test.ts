import { renderHook } from '@testing-library/react-native';
import { useTranslation } from '@/localisation/useTranslation';

// useTranslation returns an object literal, which is stable only if the compiler memoizes it.
test('Jest runs the app through the React Compiler', () => {
  const { result, rerender } = renderHook(useTranslation);
  const first = result.current;
  rerender(undefined);
  expect(result.current).toBe(first);
});
