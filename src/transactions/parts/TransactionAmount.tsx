import { StyleSheet, View } from 'react-native';
import type { CalculatorBinding } from '@/money/calculator/useCalculator';
import type { Currency } from '@/money/currencies/table';
import { AmountInput, FormulaInput } from '@/money/forms/AmountInput';
import { CurrencySelectInput } from './CurrencySelectInput';

type TransactionAmountProps = {
  calculator: CalculatorBinding;
  transactionCurrency: Currency;
  variant?: 'small' | 'regular';
  errorMessage?: string;
  currencyDisabled?: boolean;
  /** Whether a formula is shown while it is typed. */
  showCalculator?: boolean;
  placeholderFractional?: number;
  autoFocus?: boolean;
  /** Called when the amount or its formula is submitted. */
  onNext?: () => void;
  onPressCurrencySelect?: () => void;
};

/** An amount field with its currency button. Needs a `CalculatorKeyboardProvider`. */
export function TransactionAmount({
  calculator,
  transactionCurrency,
  variant = 'small',
  currencyDisabled = false,
  showCalculator = true,
  onNext,
  onPressCurrencySelect,
  ...props
}: TransactionAmountProps) {
  return (
    <View style={styles.column}>
      <View style={styles.row}>
        <AmountInput
          calculator={calculator}
          currency={transactionCurrency}
          variant={variant}
          submitBehavior="submit"
          onSubmitEditing={onNext}
          style={styles.amount}
          {...props}
        />
        <CurrencySelectInput
          currency={transactionCurrency}
          variant={variant}
          disabled={currencyDisabled}
          onPress={onPressCurrencySelect}
        />
      </View>
      {showCalculator && <FormulaInput calculator={calculator} onSubmit={onNext} />}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 8 },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  amount: { flex: 1 },
});
