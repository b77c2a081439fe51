import { render, screen } from '@testing-library/react-native';
import { reloadAppAsync } from 'expo';
import { NativeModules, Text } from 'react-native';
import { DirectionProvider } from './layoutDirection';

jest.mock('expo', () => ({ reloadAppAsync: jest.fn() }));

test('the app starts again when Android mounts it with another layout direction', () => {
  const mount = () =>
    render(
      <DirectionProvider language="ar">
        <Text>Lists</Text>
      </DirectionProvider>,
    );
  mount().unmount();
  mount();
  expect(screen.getByText('Lists')).toBeVisible();
  expect(reloadAppAsync).not.toHaveBeenCalled();

  jest.spyOn(NativeModules.I18nManager, 'getConstants').mockReturnValue({ isRTL: true });
  mount();
  expect(screen.queryByText('Lists')).toBeNull();
  expect(reloadAppAsync).toHaveBeenCalledTimes(1);
});
