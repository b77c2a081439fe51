import { zodResolver } from '@hookform/resolvers/zod';
import { useLayoutEffect } from 'react';
import { useForm, useWatch } from 'react-hook-form';
import type { z } from 'zod';
import { findByIsoOrDefault, sameNumberIn } from '@/money/currencies/currency';
import { memberPaymentSchema } from '@/money/forms/schemas';
import { useFormProxy } from '@/money/forms/useFormProxy';
import { useFormFailureToast } from '@/shell/toasts/useFormFailureToast';

export type PaymentValues = z.infer<typeof memberPaymentSchema>;
export type PaymentForm = ReturnType<typeof usePaymentForm>;

/**
 * An amount and a message. The currency follows the argument, as a chooser screen changes it, and
 * the amount keeps its number: 10 yen become 10 euros.
 */
export function usePaymentForm(currency: string) {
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

  // A layout effect, so that it comes before the effect that fills in a suggested amount.
  useLayoutEffect(() => {
    const { fractional, currency: previous } = getValues();
    if (fractional) {
      const target = findByIsoOrDefault(currency);
      setValue('fractional', sameNumberIn(target, fractional, findByIsoOrDefault(previous)));
    }
    setValue('currency', currency);
    clearErrors('fractional');
  }, [currency, getValues, setValue, clearErrors]);

  const values = useWatch({ control });
  return {
    ...form,
    currency,
    fractional: values.fractional ?? 0,
    // Not `formState.isValid`: an error from one button's submit would also disable the other.
    isValid: memberPaymentSchema.safeParse(values).success,
  };
}
