import { type Control, type FieldValues, type Path, useController } from 'react-hook-form';
import { useTranslation } from '@/localisation/useTranslation';
import { OFormInput, type OFormInputProps } from './OFormInput';

export type FormInputProps<Values extends FieldValues, Context, Output> = Omit<
  OFormInputProps,
  'ref' | 'value' | 'onChangeText' | 'onBlur' | 'errorMessage'
> & {
  control: Control<Values, Context, Output>;
  name: Path<Values>;
};

/** The text field of one value of a form, with what is wrong with it in words. */
export function FormInput<Values extends FieldValues, Context, Output>({
  control,
  name,
  ...props
}: FormInputProps<Values, Context, Output>) {
  const { translateMessage } = useTranslation();
  const { field, fieldState } = useController({ control, name });
  const message = fieldState.error?.message;
  return (
    <OFormInput
      ref={field.ref}
      value={field.value}
      onChangeText={field.onChange}
      onBlur={field.onBlur}
      errorMessage={message && translateMessage(message)}
      editable={!field.disabled}
      persistentPlaceholder
      {...props}
    />
  );
}
