import { useRef } from 'react';
import { type Control, type FieldValues, get, type Path, useController } from 'react-hook-form';
import { Keyboard, Platform, StyleSheet, type TextInput, View, type ViewProps } from 'react-native';
import Animated, { FadeOut } from 'react-native-reanimated';
import { tId } from '@/api/configuration';
import { useTranslation } from '@/localisation/useTranslation';
import { useTheme } from '@/ui/theme/useTheme';
import { Operator } from '../calculator/operators';
import { useTypingPause } from '../calculator/typedAmounts';
import { useCalculator } from '../calculator/useCalculator';
import { findByIsoOrDefault } from '../currencies/currency';
import { useFormat } from '../format/useFormat';
import { CalculatorKeyboardMode } from '../keyboard/CalculatorKeyboardProvider';
import { useKeyboardInput } from '../keyboard/useKeyboardInput';
import { OFormInput, type OFormInputProps } from './OFormInput';
import { OInput, type OInputProps } from './OInput';

const NAME = 'amount.fractional';

type FormAmount = { fractional?: number | null; currency?: string };

type FormFractionalProps<Values extends FieldValues, Context, Output> = {
  control: Control<Values, Context, Output>;
  variant?: OFormInputProps['variant'];
  /** The amount that the field shows while it is not focused. */
  amount?: FormAmount;
  onChangeFractional?: (fractional: number | undefined) => void;
};

/** A form's amount field, with a calculator. */
export function FormFractional<Values extends { amount: FormAmount }, Context, Output>({
  control,
  variant,
  amount,
  onChangeFractional,
}: FormFractionalProps<Values, Context, Output>) {
  const { t, translateMessage } = useTranslation();
  const { formatCurrencyPlaceholder } = useFormat();
  const { field, fieldState, formState } = useController({ control, name: NAME as Path<Values> });
  const amountRef = useRef<TextInput>(null);
  const formulaRef = useRef<TextInput>(null);
  const reportAfterPause = useTypingPause(350);

  const currency = findByIsoOrDefault(amount?.currency);
  const { amountProps, formulaProps, formulaVisible, operator } = useCalculator({
    amountRef,
    formulaRef,
    currency,
    initialFractional: amount?.fractional,
    onChange: (fractional) =>
      reportAfterPause(() => {
        field.onChange(fractional);
        onChangeFractional?.(fractional);
      }),
  });
  const withKeyboardBar = useKeyboardInput(CalculatorKeyboardMode.Fractional, {
    handleKeyboardOperatorPress: operator,
  });
  const amountInput = withKeyboardBar(amountProps);
  const message = fieldState.error?.message;

  return (
    <View style={styles.column}>
      <OFormInput
        {...amountInput}
        onBlur={() => {
          amountInput.onBlur();
          field.onBlur();
        }}
        aria-label={t('signed_in.transactions.amount_placeholder')}
        testID={tId('transaction-calculator')}
        variant={variant}
        currency={currency.symbol}
        placeholder={formatCurrencyPlaceholder(
          currency.iso_code,
          get(formState.defaultValues, NAME),
        )}
        errorMessage={message && translateMessage(message)}
        editable={!field.disabled}
        trimText
        keyboardType="decimal-pad"
        autoCorrect={false}
        returnKeyType={RETURN_KEY}
        onSubmitEditing={Keyboard.dismiss}
        style={styles.amount}
      />
      {formulaVisible && (
        <FormulaContainer>
          <FormulaField
            {...withKeyboardBar(formulaProps)}
            aria-label={t('signed_in.transactions.amount_placeholder')}
            onSubmitEditing={() => operator(Operator.Equation)}
          />
        </FormulaContainer>
      )}
    </View>
  );
}

/** The row below an amount field that shows its formula. */
export function FormulaContainer({ style, ...props }: ViewProps) {
  const { background } = useTheme().colors.container.formula;
  return (
    <Animated.View
      exiting={FadeOut.duration(250)}
      style={[styles.formula, FADE_IN, { backgroundColor: background }, style]}
      {...props}
    />
  );
}

export function FormulaField({ style, ...props }: OInputProps) {
  return (
    <OInput
      keyboardType="decimal-pad"
      autoCorrect={false}
      contextMenuHidden
      returnKeyType={RETURN_KEY}
      style={[styles.formulaText, style]}
      {...props}
    />
  );
}

// Not an `entering` animation: browsers hide such an element at first, so it can't be focused.
const FADE_IN = { animationName: { from: { opacity: 0 } }, animationDuration: 250 };

// On iOS, a return key type would add a second toolbar to the number pad.
const RETURN_KEY = Platform.OS === 'android' ? 'next' : undefined;

const styles = StyleSheet.create({
  column: { flexGrow: 1, flexShrink: 1, gap: 8 },
  amount: { marginBottom: 0 },
  formula: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: 6,
    paddingHorizontal: 17,
    borderRadius: 17,
  },
  formulaText: { flex: 1, minWidth: 120, height: 16, fontSize: 16 },
});
