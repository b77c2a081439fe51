import { zodResolver } from '@hookform/resolvers/zod';
import { useLayoutEffect, useRef } from 'react';
import { useForm, useWatch } from 'react-hook-form';
import type { z } from 'zod';
import { deliverTypedAmounts } from '@/money/calculator/typedAmounts';
import { memberPaymentSchema } from '@/money/forms/schemas';
import { useFormProxy } from '@/money/forms/useFormProxy';
import { type Amounts, changeCurrency } from '@/money/split/changeCurrency';
import { useFormFailureToast } from '@/shell/toasts/useFormFailureToast';
import { usePaymentOpening } from '../usePaymentOpening';

export type PaymentValues = z.infer<typeof memberPaymentSchema>;
export type PaymentForm = ReturnType<typeof usePaymentForm>;

/**
 * An amount and a message. The currency follows the argument, as a chooser screen changes it, and
 * the amount keeps its number: 10 yen become 10 euros. With `isDefault` the user has not chosen the
 * currency, and an amount that is entered keeps its own.
 */
export function usePaymentForm(currency: string, isDefault = false) {
  const form = useFormProxy({
    form: useForm({
      resolver: zodResolver(memberPaymentSchema),
      defaultValues: { description: '', currency },
      // The buttons are disabled while a field is invalid, so it must say why before a submit.
      mode: 'onChange',
    }),
    // The currency button can't show an error of its own.
    mapper: { currency: 'fractional' },
    onError: useFormFailureToast(),
  });
  const { control, getValues, setValue, clearErrors } = form;
  const typed = useRef<Amounts>({});
  const opening = usePaymentOpening();

  // A layout effect, so that it comes before the effect that fills in a suggested amount.
  useLayoutEffect(() => {
    deliverTypedAmounts();
    const { fractional = null, currency: previous } = getValues();
    if (isDefault && fractional) return;
    const total = { fractional, currency: previous };
    changeCurrency({ total }, currency, typed.current);
    if (total.fractional !== null) setValue('fractional', total.fractional);
    setValue('currency', currency);
    clearErrors('fractional');
  }, [currency, isDefault, getValues, setValue, clearErrors]);

  const values = useWatch({ control });
  return {
    ...form,
    opening,
    // Not the argument, which is a render ahead of the amount in it.
    currency: values.currency ?? currency,
    fractional: values.fractional ?? 0,
    // Not `formState.isValid`: an error from one button's submit would also disable the other.
    isValid: memberPaymentSchema.safeParse(values).success,
  };
}
