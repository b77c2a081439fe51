import { useTranslation } from '@/localisation/useTranslation';
import { deliverTypedAmounts } from '@/money/calculator/typedAmounts';
import { useFormat } from '@/money/format/useFormat';
import { CalculatorAccessory } from '@/money/keyboard/CalculatorAccessory';
import {
  CalculatorKeyboardMode,
  useCalculatorKeyboard,
} from '@/money/keyboard/CalculatorKeyboardProvider';
import { InputAccessoryArrowView } from '@/money/keyboard/InputAccessoryView';
import { RemainderLine } from '@/money/split/RemainderLine';
import { moveFocus } from '@/platform/input/textInputs';
import { useListTransaction, useScaffold } from '../state/ListTransactionProvider';
import { remainingAmount, remainingFraction } from '../state/remainder';

/** The description and the total come before the first member's field. */
const FIRST_SHARE_INPUT = 2;

/** The bar above the keyboard. For a member's field it shows what is left to divide. */
export function EditorAccessory() {
  const { calculatorKeyboardMode: mode } = useCalculatorKeyboard();
  if (mode === CalculatorKeyboardMode.Exact) return <CalculatorAccessory left={<AmountLeft />} />;
  return <CalculatorAccessory left={mode === CalculatorKeyboardMode.Percent && <PercentLeft />} />;
}

function AmountLeft() {
  const { t } = useTranslation();
  const { formatAmount } = useFormat();
  const { calculatorInputs, handleKeyboardFractionalPress } = useCalculatorKeyboard();
  const { current: position, count } = calculatorInputs;
  const { getScaffold } = useListTransaction();
  const remainder = useScaffold(remainingAmount);
  const currency = useScaffold(({ sourceCurrency }) => sourceCurrency.iso_code);

  function fillIn() {
    deliverTypedAmounts();
    handleKeyboardFractionalPress(remainingAmount(getScaffold()));
  }

  return (
    <>
      <InputAccessoryArrowView
        icon="chevronUp"
        aria-label={t('general.back')}
        disabled={position <= FIRST_SHARE_INPUT}
        onPress={() => moveFocus('prev')}
      />
      <InputAccessoryArrowView
        icon="chevronDown"
        aria-label={t('general.next')}
        disabled={position === count - 1}
        onPress={() => moveFocus('next')}
      />
      <RemainderLine
        remainder={remainder}
        amount={formatAmount({ fractional: remainder, currency })}
        onPress={fillIn}
      />
    </>
  );
}

function PercentLeft() {
  const { handleKeyboardMultiplierPress } = useCalculatorKeyboard();
  const remainder = useScaffold(remainingAmount);
  const fraction = useScaffold(remainingFraction);
  return (
    <RemainderLine
      remainder={remainder}
      fraction={fraction}
      onPress={() => handleKeyboardMultiplierPress(fraction)}
    />
  );
}
