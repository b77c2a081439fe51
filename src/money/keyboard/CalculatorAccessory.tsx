import type { ReactNode } from 'react';
import { useTranslation } from '@/localisation/useTranslation';
import { CalculatorKeyboardMode, useCalculatorKeyboard } from './CalculatorKeyboardProvider';
import { CalculatorStrip } from './CalculatorStrip';
import { InputAccessoryLabelView, InputAccessoryView } from './InputAccessoryView';

/** The bar above the keyboard while an amount or a percentage is typed. */
export function CalculatorAccessory({ left }: { left?: ReactNode }) {
  const { t } = useTranslation();
  const { calculatorKeyboardMode, handleKeyboardNextPress, handleKeyboardOperatorPress } =
    useCalculatorKeyboard();

  if (calculatorKeyboardMode === CalculatorKeyboardMode.None) return null;
  return (
    <>
      <InputAccessoryView
        left={left}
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
