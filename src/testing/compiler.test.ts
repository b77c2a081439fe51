import { renderHook } from '@testing-library/react-native';
import { useTranslation } from '@/localisation/useTranslation';

// useTranslation returns an object literal, which only the compiler keeps from render to render.
test('Jest runs the app through the React Compiler', () => {
  const { result, rerender } = renderHook(useTranslation);
  const first = result.current;
  rerender(undefined);
  expect(result.current).toBe(first);
});
