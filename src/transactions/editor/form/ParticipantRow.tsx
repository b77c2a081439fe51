import { useRef } from 'react';
import { Keyboard, StyleSheet, type TextInput, View } from 'react-native';
import { ShareType } from '@/api/entities/enumerations';
import { useTranslation } from '@/localisation/useTranslation';
import { useCalculator } from '@/money/calculator/useCalculator';
import { FormulaInput } from '@/money/forms/AmountInput';
import { ShareAmountInput } from '@/money/split/ShareAmountInput';
import { ShareRow } from '@/money/split/ShareRow';
import { fractionalOf, isActiveShare } from '@/state/transactions/shares';
import { useListTransaction, useScaffold } from '../state/ListTransactionProvider';
import { TRAction } from '../state/listTransactionReducer';
import { shareTypeOf } from '../state/scaffold';

/** One member's share: their parts or percentage, and their amount. */
export function ParticipantRow({ id, name }: { id: string; name: string }) {
  const { t } = useTranslation();
  const { getScaffold, dispatchTransaction } = useListTransaction();
  const share = useScaffold(({ transaction }) => transaction?.shares[id]);
  const type = useScaffold(shareTypeOf);
  const currency = useScaffold(({ sourceCurrency }) => sourceCurrency);
  const isStepperOpen = useScaffold(({ lastShareId }) => lastShareId === id);
  const amountRef = useRef<TextInput>(null);
  const formulaRef = useRef<TextInput>(null);

  const setExact = (fractional: number | undefined) =>
    dispatchTransaction({ action: TRAction.SetExact, payload: { id, fractional } });
  const calculator = useCalculator({
    amountRef,
    formulaRef,
    currency,
    initialFractional: fractionalOf(share),
    isTyped: share?.meta.type === ShareType.Exact && Boolean(share.source_amount),
    onChange: setExact,
  });

  // The keyboard bar keeps this function from the moment of focus, so it reads the current share.
  function addRemainder(remainder: number) {
    Keyboard.dismiss();
    setExact(fractionalOf(getScaffold().transaction?.shares[id]) + remainder);
  }

  if (!share) return null;
  const { multiplier } = share.meta;
  const increment = () => dispatchTransaction({ action: TRAction.IncrementShare, payload: id });
  const decrement = () => dispatchTransaction({ action: TRAction.DecrementShare, payload: id });

  function press(removesSinglePart: boolean) {
    Keyboard.dismiss();
    if (multiplier === 0) increment();
    else if (multiplier === 1 && removesSinglePart) decrement();
    else dispatchTransaction({ action: TRAction.ActivateLastShare, payload: id });
  }

  const label = `${name}, ${t('signed_in.transactions.amount_placeholder')}`;
  return (
    <View style={styles.column}>
      <ShareRow
        name={name}
        type={type}
        multiplier={multiplier}
        isActive={isActiveShare(share)}
        hasFactor={!share.source_amount || share.meta.type === ShareType.Factor}
        stepper={isStepperOpen ? 'open' : 'closed'}
        onPressName={() => press(false)}
        onPressMultiplier={() => press(true)}
        onIncrement={increment}
        onDecrement={decrement}
        onPercentChange={(fraction) =>
          dispatchTransaction({ action: TRAction.Percent, payload: { id, multiplier: fraction } })
        }
      >
        <ShareAmountInput
          aria-label={label}
          calculator={calculator}
          currency={currency}
          isStepperOpen={isStepperOpen}
          onPressRemainder={addRemainder}
        />
      </ShareRow>
      <FormulaInput aria-label={label} calculator={calculator} onPressRemainder={addRemainder} />
    </View>
  );
}

const styles = StyleSheet.create({ column: { gap: 8 } });
