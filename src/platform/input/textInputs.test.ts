import { Keyboard } from 'react-native';
import type { WatchFocusedInput } from './textInputs.web';

let mockFocus: Parameters<WatchFocusedInput>[0];
const mockMove = jest.fn();
jest.mock('react-native-keyboard-controller', () => ({
  FocusedInputEvents: {
    addListener: (_: string, listener: typeof mockFocus) => {
      mockFocus = listener;
    },
  },
  KeyboardController: { setFocusTo: mockMove },
}));
const { moveFocus } = jest.requireActual<typeof import('./textInputs')>('./textInputs');

test('moving on from the last field closes the keyboard', () => {
  const dismiss = jest.spyOn(Keyboard, 'dismiss');
  mockFocus({ current: 0, count: 2 });
  moveFocus('next');
  expect(mockMove).toHaveBeenCalledWith('next');
  expect(dismiss).not.toHaveBeenCalled();

  mockFocus({ current: 1, count: 2 });
  moveFocus('next');
  expect(mockMove).toHaveBeenCalledTimes(1);
  expect(dismiss).toHaveBeenCalled();
});
