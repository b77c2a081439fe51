import { Platform, StyleSheet } from 'react-native';
import Animated, { FadeOut } from 'react-native-reanimated';
import { useTranslation } from '@/localisation/useTranslation';
import { LEFT_TO_RIGHT } from '@/platform/device/layoutDirection';
import { useTheme } from '@/ui/theme/useTheme';
import { Operator } from '../calculator/operators';
import type { CalculatorBinding } from '../calculator/useCalculator';
import type { Currency } from '../currencies/table';
import { useFormat } from '../format/useFormat';
import { CalculatorKeyboardMode } from '../keyboard/CalculatorKeyboardProvider';
import { useKeyboardInput } from '../keyboard/useKeyboardInput';
import { OFormInput, type OFormInputProps } from './OFormInput';
import { OInput } from './OInput';

type CalculatorInputProps = {
  calculator: CalculatorBinding;
  /** For a member's share: called when the remainder is pressed in the bar above the keyboard. */
  onPressRemainder?: (fractional: number) => void;
  'aria-label'?: string;
};

type AmountInputProps = CalculatorInputProps &
  Omit<OFormInputProps, 'currency' | 'onBlur'> & {
    currency: Currency;
    /** Leaves the whole width to the digits. */
    hidesSymbol?: boolean;
    placeholderFractional?: number | null;
    onBlur?: () => void;
  };

/** The amount field of a calculator. */
export function AmountInput({
  calculator,
  onPressRemainder,
  currency,
  hidesSymbol,
  placeholderFractional,
  onBlur,
  style,
  ...props
}: AmountInputProps) {
  const { formatCurrencyPlaceholder } = useFormat();
  const input = useCalculatorInput({ calculator, onPressRemainder })(calculator.amountProps);
  return (
    <OFormInput
      {...input}
      onBlur={() => {
        input.onBlur();
        onBlur?.();
      }}
      currency={hidesSymbol ? undefined : currency.symbol}
      placeholder={formatCurrencyPlaceholder(currency.iso_code, placeholderFractional)}
      trimText
      style={[styles.amount, style]}
      {...props}
    />
  );
}

type FormulaInputProps = CalculatorInputProps & { onSubmit?: () => void };

/** The formula field of a calculator, shown while a formula is being typed. */
export const FormulaInput = (props: FormulaInputProps) =>
  props.calculator.formulaVisible && <OpenFormulaInput {...props} />;

function OpenFormulaInput({ calculator, onPressRemainder, onSubmit, ...props }: FormulaInputProps) {
  const { background } = useTheme().colors.container.formula;
  const input = useCalculatorInput({ calculator, onPressRemainder })(calculator.formulaProps);

  return (
    <Animated.View
      exiting={FadeOut.duration(250)}
      style={[styles.formula, FADE_IN, { backgroundColor: background }]}
    >
      <OInput
        {...input}
        contextMenuHidden
        onSubmitEditing={() => {
          calculator.operator(Operator.Equation);
          onSubmit?.();
        }}
        style={styles.formulaText}
        {...props}
      />
    </Animated.View>
  );
}

function useCalculatorInput({ calculator, onPressRemainder }: CalculatorInputProps) {
  const { t } = useTranslation();
  const withKeyboardBar = useKeyboardInput(
    onPressRemainder ? CalculatorKeyboardMode.Exact : CalculatorKeyboardMode.Fractional,
    {
      handleKeyboardOperatorPress: calculator.operator,
      handleKeyboardFractionalPress: onPressRemainder,
    },
  );
  return (input: CalculatorBinding['amountProps']) =>
    ({
      ...withKeyboardBar(input),
      'aria-label': t('signed_in.transactions.amount_placeholder'),
      keyboardType: 'decimal-pad',
      autoCorrect: false,
      // On iOS, a return key type would add a second toolbar to the number pad.
      returnKeyType: Platform.OS === 'android' ? 'next' : undefined,
    }) as const;
}

// Not an `entering` animation: browsers hide such an element at first, so it can't be focused.
const FADE_IN = { animationName: { from: { opacity: 0 } }, animationDuration: 250 };

const styles = StyleSheet.create({
  amount: { marginBottom: 0 },
  formula: {
    // In a right-to-left paragraph, "10÷2" would be shown as "2÷10".
    ...LEFT_TO_RIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    // Set here and not on the text field, because Android cuts off text that is higher than its field.
    height: 28,
    paddingHorizontal: 17,
    borderRadius: 17,
  },
  formulaText: { flex: 1, minWidth: 120, fontSize: 16 },
});
