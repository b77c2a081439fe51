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

test('moving on from the last field closes the keyboard, even if a removed field was counted', () => {
  jest.useFakeTimers();
  const dismiss = jest.spyOn(Keyboard, 'dismiss');
  const lastOfTwo = { current: 1, count: 3 };
  mockMove.mockImplementationOnce(() => mockFocus(lastOfTwo));

  moveFocus('next');
  jest.runAllTimers();
  expect(dismiss).not.toHaveBeenCalled();

  moveFocus('next');
  jest.runAllTimers();
  expect(dismiss).toHaveBeenCalled();
});
