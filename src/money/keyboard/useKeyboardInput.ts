import { Keyboard } from 'react-native';
import {
  type CalculatorKeyboardHandles,
  CalculatorKeyboardMode,
  useCalculatorKeyboard,
} from './CalculatorKeyboardProvider';
import { INPUT_ACCESSORY_NATIVE_ID } from './KeyboardController';

type InputHandlers = { onFocus: () => void; onBlur: () => void };

/**
 * Connects the inputs of a calculator to the bar above the keyboard: gives a function that takes
 * the properties of an input and adds what is needed.
 */
export function useKeyboardInput(mode: CalculatorKeyboardMode, handles: CalculatorKeyboardHandles) {
  const { setKeyboardHandles, setKeyboardMode } = useCalculatorKeyboard();

  return <Props extends InputHandlers>(input: Props) => ({
    ...input,
    inputAccessoryViewID: INPUT_ACCESSORY_NATIVE_ID,
    onFocus() {
      setKeyboardHandles(mode, { handleKeyboardNextPress: Keyboard.dismiss, ...handles });
      input.onFocus();
    },
    onBlur() {
      setKeyboardMode(CalculatorKeyboardMode.None);
      input.onBlur();
    },
  });
}
