import { type Control, type FieldValues, type Path, useController } from 'react-hook-form';
import { StyleSheet } from 'react-native';
import { OFormInput, type OFormInputProps } from './OFormInput';

type FormMessageProps<Values extends FieldValues, Context, Output> = Pick<
  OFormInputProps,
  'variant' | 'placeholder'
> & { control: Control<Values, Context, Output> };

/** The field "message" of the payment forms. */
export function FormMessage<Values extends { message?: string }, Context, Output>({
  control,
  ...props
}: FormMessageProps<Values, Context, Output>) {
  const { field, fieldState } = useController({ control, name: 'message' as Path<Values> });
  return (
    <OFormInput
      ref={field.ref}
      value={field.value}
      onChangeText={field.onChange}
      onBlur={field.onBlur}
      errorMessage={fieldState.error?.message}
      editable={!field.disabled}
      returnKeyType="next"
      style={styles.field}
      {...props}
    />
  );
}

const styles = StyleSheet.create({ field: { flexGrow: 1, marginBottom: 0 } });
