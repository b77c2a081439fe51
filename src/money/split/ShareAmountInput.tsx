import { clamp } from 'es-toolkit/math';
import type { ComponentProps } from 'react';
import { AmountInput } from '../forms/AmountInput';

// In pixels: the field's padding, the gap after its symbol, and an average character.
const PADDING = 16;
const SYMBOL_GAP = 6;
const CHARACTER_WIDTH = 9;

const WIDTH = 120;
const WIDTH_BESIDE_STEPPER = 86;

type ShareAmountInputProps = ComponentProps<typeof AmountInput> & { isStepperOpen: boolean };

/** The amount in a `ShareRow`. It gives an open stepper only the room that its digits don't need. */
export function ShareAmountInput({ isStepperOpen, ...props }: ShareAmountInputProps) {
  const digitsWidth = PADDING + props.calculator.amountProps.value.length * CHARACTER_WIDTH;
  const symbolWidth = SYMBOL_GAP + props.currency.symbol.length * CHARACTER_WIDTH;
  const width = isStepperOpen ? clamp(digitsWidth, WIDTH_BESIDE_STEPPER, WIDTH) : WIDTH;
  return (
    <AmountInput
      hidesSymbol={digitsWidth + symbolWidth > width}
      variant="small"
      textAlign="right"
      contextMenuHidden
      style={{ width }}
      {...props}
    />
  );
}
