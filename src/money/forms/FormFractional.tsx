import { useRef } from 'react';
import { type Control, type FieldValues, get, type Path, useController } from 'react-hook-form';
import { Keyboard, StyleSheet, type TextInput, View } from 'react-native';
import { tId } from '@/api/configuration';
import { useTranslation } from '@/localisation/useTranslation';
import { useTypingPause } from '../calculator/typedAmounts';
import { useCalculator } from '../calculator/useCalculator';
import { findByIsoOrDefault } from '../currencies/currency';
import { AmountInput, FormulaInput } from './AmountInput';
import type { OFormInputProps } from './OFormInput';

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
  const { translateMessage } = useTranslation();
  const { field, fieldState, formState } = useController({ control, name: NAME as Path<Values> });
  const amountRef = useRef<TextInput>(null);
  const formulaRef = useRef<TextInput>(null);
  const reportAfterPause = useTypingPause(350);

  const currency = findByIsoOrDefault(amount?.currency);
  const calculator = useCalculator({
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
  const message = fieldState.error?.message;

  return (
    <View style={styles.column}>
      <AmountInput
        calculator={calculator}
        currency={currency}
        placeholderFractional={get(formState.defaultValues, NAME)}
        testID={tId('transaction-calculator')}
        variant={variant}
        errorMessage={message && translateMessage(message)}
        editable={!field.disabled}
        onBlur={field.onBlur}
        onSubmitEditing={Keyboard.dismiss}
      />
      <FormulaInput calculator={calculator} />
    </View>
  );
}

const styles = StyleSheet.create({
  column: { flexGrow: 1, flexShrink: 1, gap: 8 },
});
