import { FocusedInputEvents, KeyboardController } from 'react-native-keyboard-controller';
import type { MoveFocus, WatchFocusedInput } from './textInputs.web';

export const watchFocusedInput: WatchFocusedInput = (listener) => {
  const subscription = FocusedInputEvents.addListener('focusDidSet', listener);
  return () => subscription.remove();
};

export const moveFocus: MoveFocus = (direction) => KeyboardController.setFocusTo(direction);
