import { Keyboard } from 'react-native';
import { FocusedInputEvents, KeyboardController } from 'react-native-keyboard-controller';
import type { MoveFocus, WatchFocusedInput } from './textInputs.web';

export const watchFocusedInput: WatchFocusedInput = (listener) => {
  const subscription = FocusedInputEvents.addListener('focusDidSet', listener);
  return () => subscription.remove();
};

let closing: ReturnType<typeof setTimeout>;
watchFocusedInput(() => clearTimeout(closing));

export const moveFocus: MoveFocus = (direction) => {
  clearTimeout(closing);
  // The library doesn't say when there is no field to go to. Its count of the fields doesn't tell either:
  // after a calculation, it still includes the formula's field.
  closing = setTimeout(() => Keyboard.dismiss(), 300);
  KeyboardController.setFocusTo(direction);
};
