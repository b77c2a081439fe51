import { Keyboard } from 'react-native';
import {
  type CalculatorKeyboardHandles,
  CalculatorKeyboardMode,
  useKeyboardInputs,
} from './CalculatorKeyboardProvider';

type InputHandlers = { onFocus?: () => void; onBlur: () => void };

/**
 * Connects calculator inputs to the bar above the keyboard. Returns a function that adds the focus
 * handlers to an input's props.
 */
export function useKeyboardInput(mode: CalculatorKeyboardMode, handles: CalculatorKeyboardHandles) {
  const { setKeyboardHandles, setKeyboardMode } = useKeyboardInputs();

  return <Props extends InputHandlers>(input: Props) => ({
    ...input,
    onFocus() {
      setKeyboardHandles(mode, { handleKeyboardNextPress: Keyboard.dismiss, ...handles });
      input.onFocus?.();
    },
    onBlur() {
      setKeyboardMode(CalculatorKeyboardMode.None);
      input.onBlur();
    },
  });
}
