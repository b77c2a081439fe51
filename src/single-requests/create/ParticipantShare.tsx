import { useImperativeHandle, useRef } from 'react';
import { useController } from 'react-hook-form';
import { Keyboard, StyleSheet, type TextInput, View } from 'react-native';
import { ShareType, SplitTemplateShareType } from '@/api/entities/enumerations';
import { useTranslation } from '@/localisation/useTranslation';
import { deliverTypedAmounts, useTypingPause } from '@/money/calculator/typedAmounts';
import { useCalculator } from '@/money/calculator/useCalculator';
import { findByIsoOrDefault } from '@/money/currencies/currency';
import { FormulaInput } from '@/money/forms/AmountInput';
import { ErrorMessage } from '@/money/forms/ErrorMessage';
import { ShareAmountInput } from '@/money/split/ShareAmountInput';
import { ShareRow } from '@/money/split/ShareRow';
import {
  useSinglePaymentRequestSelector,
  useSinglePaymentRequestStore,
} from './RequestDraftProvider';
import { shareDecrementAction, shareIncrementAction, shareUpdateShareAction } from './shareReducer';
import type { RequestForm } from './useRequestForm';

type ParticipantShareProps = Pick<RequestForm, 'control'> & { id: string; name: string };

/** One participant's share: a number of parts, or an exact amount. */
export function ParticipantShare({ control, id, name }: ParticipantShareProps) {
  const { t, translateMessage } = useTranslation();
  const { changeSplit } = useSinglePaymentRequestStore();
  const share = useSinglePaymentRequestSelector(({ shares }) => shares?.[id]);
  const isStepperOpen = useSinglePaymentRequestSelector(({ metadata }) => metadata.id === id);
  const currency = useSinglePaymentRequestSelector(({ amount }) =>
    findByIsoOrDefault(amount.currency),
  );
  const {
    field: { ref: fieldRef },
    fieldState: { error },
  } = useController({ control, name: `shares.${id}.amount.fractional` });
  const amountRef = useRef<TextInput>(null);
  const formulaRef = useRef<TextInput>(null);
  const afterPause = useTypingPause(350);

  // The form focuses its first invalid field, which scrolls that row into view.
  useImperativeHandle(fieldRef, () => ({ focus: () => amountRef.current?.focus() }), []);

  const fractional = share?.amount?.fractional ?? 0;
  const calculator = useCalculator({
    amountRef,
    formulaRef,
    currency,
    initialFractional: fractional,
    isTyped: share?.meta.type === ShareType.Exact && Number.isInteger(share.amount?.fractional),
    onChange: (typed) =>
      afterPause(() =>
        changeSplit(shareUpdateShareAction({ id, fractional: typed ?? null }), true),
      ),
  });

  if (!share) return null;
  const { type, multiplier } = share.meta;
  const increment = () => changeSplit(shareIncrementAction({ id }));

  function openStepper() {
    if (isStepperOpen) return;
    Keyboard.dismiss();
    deliverTypedAmounts();
    increment();
  }

  const label = `${name}, ${t('signed_in.transactions.amount_placeholder')}`;
  return (
    <View style={styles.column}>
      <ShareRow
        name={name}
        type={SplitTemplateShareType.Factor}
        multiplier={multiplier}
        isActive={isStepperOpen || fractional > 0 || multiplier > 0}
        hasFactor={fractional === 0 || type === ShareType.Factor}
        stepper={isStepperOpen ? 'open' : 'closed'}
        onPressMultiplier={openStepper}
        onIncrement={increment}
        onDecrement={() => changeSplit(shareDecrementAction({ id }))}
      >
        <ShareAmountInput
          aria-label={label}
          calculator={calculator}
          currency={currency}
          isStepperOpen={isStepperOpen}
        />
      </ShareRow>
      <FormulaInput aria-label={label} calculator={calculator} />
      {error?.message && (
        <View style={styles.error}>
          <ErrorMessage>{translateMessage(error.message)}</ErrorMessage>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 8 },
  error: { alignSelf: 'flex-end' },
});
