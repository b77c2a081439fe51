import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { useController } from 'react-hook-form';
import { Keyboard, type TextInput } from 'react-native';
import { tId } from '@/api/configuration';
import { useTranslation } from '@/localisation/useTranslation';
import { useCalculator } from '@/money/calculator/useCalculator';
import { findByIsoOrDefault } from '@/money/currencies/currency';
import { OFormInput } from '@/money/forms/OFormInput';
import { TransactionAmount } from '@/transactions/parts/TransactionAmount';
import type { PaymentForm } from './usePaymentForm';

type PaymentFieldsProps = {
  form: PaymentForm;
  /** Each new value replaces the amount, until another one is typed. Without one, it is cleared. */
  prefill?: number;
  autoFocus?: boolean;
  onPressCurrency: () => void;
  /** Shown between the amount and the message. */
  children?: ReactNode;
};

export function PaymentFields({
  form: { control, currency: iso },
  prefill,
  autoFocus,
  onPressCurrency,
  children,
}: PaymentFieldsProps) {
  const { t, translateMessage } = useTranslation();
  const amount = useController({ control, name: 'fractional' });
  const message = useController({ control, name: 'description' });
  const amountRef = useRef<TextInput>(null);
  const formulaRef = useRef<TextInput>(null);
  const messageRef = useRef<TextInput>(null);
  const isTyped = useRef(false);

  const currency = findByIsoOrDefault(iso);
  const calculator = useCalculator({
    amountRef,
    formulaRef,
    currency,
    initialFractional: amount.field.value,
    onChange(fractional) {
      isTyped.current = true;
      amount.field.onChange(fractional);
    },
  });

  const isFilledIn = useRef(false);
  const fillIn = useEffectEvent((fractional: number | undefined, _currency: string) => {
    // A focused field keeps its text, so the form would pay another amount than it shows.
    const isTyping = amountRef.current?.isFocused() || formulaRef.current?.isFocused();
    if (!isTyping && !isTyped.current) amount.field.onChange(fractional);
  });
  useEffect(() => {
    // Also for a new currency in which the suggestion has as many minor units by chance.
    if (prefill || isFilledIn.current) fillIn(prefill || undefined, iso);
    isFilledIn.current = Boolean(prefill);
  }, [prefill, iso]);

  const textOf = (error?: { message?: string }) =>
    error?.message && translateMessage(error.message);

  return (
    <>
      <TransactionAmount
        variant="regular"
        calculator={calculator}
        transactionCurrency={currency}
        errorMessage={textOf(amount.fieldState.error)}
        autoFocus={autoFocus}
        onNext={() => messageRef.current?.focus()}
        onPressCurrencySelect={() => {
          Keyboard.dismiss();
          onPressCurrency();
        }}
      />
      {children}
      <OFormInput
        ref={messageRef}
        testID={tId('description-input')}
        aria-label={t('signed_in.payment.add_message')}
        placeholder={t('signed_in.payment.add_message')}
        value={message.field.value}
        errorMessage={textOf(message.fieldState.error)}
        returnKeyType="done"
        onChangeText={message.field.onChange}
      />
    </>
  );
}
