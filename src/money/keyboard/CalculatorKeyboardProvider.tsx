import { createContext, type ReactNode, use, useEffect, useRef, useState } from 'react';
import { watchFocusedInput } from '@/platform/input/textInputs';
import type { Operator } from '../calculator/operators';

/** The kind of calculator input that has the focus. */
export const CalculatorKeyboardMode = {
  None: 'none',
  /** A member's exact amount. */
  Exact: 'exact',
  /** The main amount of a screen. */
  Fractional: 'fractional',
  /** A member's share in percent. */
  Percent: 'percent',
} as const;
export type CalculatorKeyboardMode =
  (typeof CalculatorKeyboardMode)[keyof typeof CalculatorKeyboardMode];

/** The focused input's handlers for the buttons above the keyboard. */
export type CalculatorKeyboardHandles = {
  handleKeyboardNextPress?: () => void;
  handleKeyboardOperatorPress?: (operator: Operator) => void;
  handleKeyboardMultiplierPress?: (multiplier: number) => void;
  handleKeyboardFractionalPress?: (fractional: number) => void;
};

type KeyboardInputs = {
  setKeyboardMode: (mode: CalculatorKeyboardMode) => void;
  setKeyboardHandles: (mode: CalculatorKeyboardMode, handles: CalculatorKeyboardHandles) => void;
};

type CalculatorKeyboard = Required<CalculatorKeyboardHandles> & {
  calculatorKeyboardMode: CalculatorKeyboardMode;
  calculatorInputs: { current: number; count: number };
};

// Two contexts, so that moving the focus re-renders the bar but not every input of the screen.
const KeyboardInputsContext = createContext<KeyboardInputs | null>(null);
const CalculatorKeyboardContext = createContext<CalculatorKeyboard | null>(null);

/** Connects the amount fields of a screen with the buttons above the keyboard. */
export function CalculatorKeyboardProvider({ children }: { children: ReactNode }) {
  const [calculatorKeyboardMode, setKeyboardMode] = useState<CalculatorKeyboardMode>(
    CalculatorKeyboardMode.None,
  );
  const [calculatorInputs, setCalculatorInputs] = useState({ current: 0, count: 0 });
  const handles = useRef<CalculatorKeyboardHandles>({});

  useEffect(() => watchFocusedInput(setCalculatorInputs), []);

  const inputs: KeyboardInputs = {
    setKeyboardMode,
    setKeyboardHandles(mode, newHandles) {
      handles.current = newHandles;
      setKeyboardMode(mode);
    },
  };
  const keyboard: CalculatorKeyboard = {
    calculatorKeyboardMode,
    calculatorInputs,
    handleKeyboardNextPress: () => handles.current.handleKeyboardNextPress?.(),
    handleKeyboardOperatorPress: (operator) =>
      handles.current.handleKeyboardOperatorPress?.(operator),
    handleKeyboardMultiplierPress: (multiplier) =>
      handles.current.handleKeyboardMultiplierPress?.(multiplier),
    handleKeyboardFractionalPress: (fractional) =>
      handles.current.handleKeyboardFractionalPress?.(fractional),
  };

  return (
    <KeyboardInputsContext value={inputs}>
      <CalculatorKeyboardContext value={keyboard}>{children}</CalculatorKeyboardContext>
    </KeyboardInputsContext>
  );
}

/** For the bar above the keyboard. */
export const useCalculatorKeyboard = () => required(use(CalculatorKeyboardContext));

/** For inputs, which tell the bar when they get or lose the focus. */
export const useKeyboardInputs = () => required(use(KeyboardInputsContext));

function required<Value>(value: Value | null) {
  if (!value) throw new Error('An amount field needs a CalculatorKeyboardProvider around it.');
  return value;
}
