import { Keyboard } from 'react-native';
import { FocusedInputEvents, KeyboardController } from 'react-native-keyboard-controller';
import type { MoveFocus, WatchFocusedInput } from './textInputs.web';

export const watchFocusedInput: WatchFocusedInput = (listener) => {
  const subscription = FocusedInputEvents.addListener('focusDidSet', listener);
  return () => subscription.remove();
};

let focused = { current: 0, count: 0 };
watchFocusedInput((position) => {
  focused = position;
});

export const moveFocus: MoveFocus = (direction) => {
  const isLast = focused.current === focused.count - 1;
  if (direction === 'next' && isLast) Keyboard.dismiss();
  else KeyboardController.setFocusTo(direction);
};
