import { renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { useColorScheme } from 'react-native';
import { Provider } from 'react-redux';
import { updateAppSettings } from '@/state/slices/appSettings';
import { makeStore } from '@/state/store';
import { useAppearance } from './useAppearance';

test.each([
  ['auto', 'dark', 'dark'],
  ['auto', 'light', 'light'],
  ['auto', 'unspecified', 'light'],
  ['light', 'dark', 'light'],
  ['dark', 'light', 'dark'],
] as const)('the setting "%s" on a %s system is %s', (theme, systemScheme, appearance) => {
  jest.mocked(useColorScheme).mockReturnValue(systemScheme);
  const store = makeStore({ persist: false });
  store.dispatch(updateAppSettings({ theme }));
  const wrapper = ({ children }: PropsWithChildren) => (
    <Provider store={store}>{children}</Provider>
  );
  expect(renderHook(() => useAppearance(), { wrapper }).result.current).toBe(appearance);
});
