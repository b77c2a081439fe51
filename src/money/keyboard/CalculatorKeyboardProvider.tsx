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

type CalculatorKeyboard = ReturnType<typeof useKeyboardState>;

const CalculatorKeyboardContext = createContext<CalculatorKeyboard | null>(null);

/** Connects the amount fields of a screen with the buttons above the keyboard. */
export function CalculatorKeyboardProvider({ children }: { children: ReactNode }) {
  return (
    <CalculatorKeyboardContext value={useKeyboardState()}>{children}</CalculatorKeyboardContext>
  );
}

export function useCalculatorKeyboard() {
  const keyboard = use(CalculatorKeyboardContext);
  if (!keyboard) throw new Error('An amount field needs a CalculatorKeyboardProvider around it.');
  return keyboard;
}

function useKeyboardState() {
  const [calculatorKeyboardMode, setKeyboardMode] = useState<CalculatorKeyboardMode>(
    CalculatorKeyboardMode.None,
  );
  const [calculatorInputs, setCalculatorInputs] = useState({ current: 0, count: 0 });
  const handles = useRef<CalculatorKeyboardHandles>({});

  useEffect(() => watchFocusedInput(setCalculatorInputs), []);

  return {
    calculatorKeyboardMode,
    calculatorInputs,
    setKeyboardMode,

    setKeyboardHandles(mode: CalculatorKeyboardMode, newHandles: CalculatorKeyboardHandles) {
      handles.current = newHandles;
      setKeyboardMode(mode);
    },

    handleKeyboardNextPress: () => handles.current.handleKeyboardNextPress?.(),
    handleKeyboardOperatorPress: (operator: Operator) =>
      handles.current.handleKeyboardOperatorPress?.(operator),
    handleKeyboardMultiplierPress: (multiplier: number) =>
      handles.current.handleKeyboardMultiplierPress?.(multiplier),
    handleKeyboardFractionalPress: (fractional: number) =>
      handles.current.handleKeyboardFractionalPress?.(fractional),
  };
}
