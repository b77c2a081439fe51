import type { Control, FieldValues, Path } from 'react-hook-form';
import { StyleSheet } from 'react-native';
import { FormInput } from './FormInput';
import type { OFormInputProps } from './OFormInput';

type FormMessageProps<Values extends FieldValues, Context, Output> = Pick<
  OFormInputProps,
  'variant' | 'placeholder'
> & { control: Control<Values, Context, Output> };

/** The "message" field of the payment forms. */
export function FormMessage<Values extends { message?: string }, Context, Output>(
  props: FormMessageProps<Values, Context, Output>,
) {
  return (
    <FormInput
      name={'message' as Path<Values>}
      persistentPlaceholder={false}
      returnKeyType="next"
      style={styles.field}
      {...props}
    />
  );
}

const styles = StyleSheet.create({ field: { flexGrow: 1, marginBottom: 0 } });
