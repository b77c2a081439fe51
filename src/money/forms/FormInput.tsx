import { type Control, type FieldValues, type Path, useController } from 'react-hook-form';
import { useTranslation } from '@/localisation/useTranslation';
import { hasNumberPad } from '@/platform/input/numberPad';
import { OFormInput, type OFormInputProps } from './OFormInput';

export type FormInputProps<Values extends FieldValues, Context, Output> = Omit<
  OFormInputProps,
  'ref' | 'value' | 'onChangeText' | 'onBlur' | 'errorMessage'
> & {
  control: Control<Values, Context, Output>;
  name: Path<Values>;
};

/** A text field bound to one form value, with its translated validation error. */
export function FormInput<Values extends FieldValues, Context, Output>({
  control,
  name,
  ...props
}: FormInputProps<Values, Context, Output>) {
  const { translateMessage } = useTranslation();
  const { field, fieldState } = useController({ control, name });
  // The React Compiler would take all of `field` for a ref once `field.ref` is passed as one.
  const { ref, value, onChange, onBlur, disabled } = field;
  const message = fieldState.error?.message;
  return (
    <OFormInput
      ref={ref}
      value={value}
      onChangeText={onChange}
      // An empty field needs no message yet: people also leave it to look up their password.
      onBlur={value ? onBlur : undefined}
      errorMessage={message && translateMessage(message)}
      editable={!disabled}
      persistentPlaceholder
      // At a computer Enter closes no keyboard, and after a failure the next Enter tries again.
      blurOnSubmit={hasNumberPad() ? undefined : false}
      {...props}
    />
  );
}
