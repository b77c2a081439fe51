import { useTranslation } from '@/localisation/useTranslation';
import { CalculatorKeyboardMode, useCalculatorKeyboard } from './CalculatorKeyboardProvider';
import { CalculatorStrip } from './CalculatorStrip';
import { InputAccessoryLabelView, InputAccessoryView } from './InputAccessoryView';

/** The bar above the keyboard of screens with plain amount fields. */
export function CalculatorAccessory() {
  const { t } = useTranslation();
  const { calculatorKeyboardMode, handleKeyboardNextPress, handleKeyboardOperatorPress } =
    useCalculatorKeyboard();

  if (calculatorKeyboardMode === CalculatorKeyboardMode.None) return null;
  return (
    <>
      <InputAccessoryView
        right={
          <InputAccessoryLabelView onPress={handleKeyboardNextPress}>
            {t('general.done')}
          </InputAccessoryLabelView>
        }
      />
      {calculatorKeyboardMode !== CalculatorKeyboardMode.Percent && (
        <CalculatorStrip onPress={handleKeyboardOperatorPress} />
      )}
    </>
  );
}
