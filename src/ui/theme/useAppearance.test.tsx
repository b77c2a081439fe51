/*
 * Checks that an explicit theme setting wins over the system's scheme, and that `auto` follows the
 * system, with `unspecified` counting as light.
 */
import { renderHook } from '@testing-library/react-native';
import { useColorScheme } from 'react-native';
import { updateAppSettings } from '@/state/slices/appSettings';
import { makeStore } from '@/state/store';
import { withStore } from '@/testing/withStore';
import { useAppearance } from './useAppearance';

test.each([
  ['auto', 'dark', 'dark'],
  ['auto', 'light', 'light'],
  ['auto', 'unspecified', 'light'],
  ['light', 'dark', 'light'],
  ['dark', 'light', 'dark'],
] as const)(
  'the theme setting "%s" with the system scheme %s gives %s',
  (theme, systemScheme, appearance) => {
    // `jest.mocked` only changes the type, so `useColorScheme` must already be a mock function
    // here.
    jest.mocked(useColorScheme).mockReturnValue(systemScheme);
    const store = makeStore({ persist: false });
    store.dispatch(updateAppSettings({ theme }));
    expect(renderHook(() => useAppearance(), withStore(store)).result.current).toBe(appearance);
  },
);
