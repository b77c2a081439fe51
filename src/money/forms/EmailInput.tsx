import type { FieldValues } from 'react-hook-form';
import { useTranslation } from '@/localisation/useTranslation';
import { FormInput, type FormInputProps } from './FormInput';

export function EmailInput<Values extends FieldValues, Context, Output>(
  props: FormInputProps<Values, Context, Output>,
) {
  const { t } = useTranslation();
  return (
    <FormInput
      placeholder={t('input_placeholders.mail')}
      keyboardType="email-address"
      autoComplete="email"
      textContentType="emailAddress"
      autoCapitalize="none"
      autoCorrect={false}
      removeAllWhiteSpace
      {...props}
    />
  );
}
