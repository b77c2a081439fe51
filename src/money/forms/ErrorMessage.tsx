import { StyleSheet } from 'react-native';
import { Text, type TextProps } from '@/ui/Text';

/** The validation error shown below a field. */
export function ErrorMessage({ style, ...props }: TextProps) {
  return (
    <Text
      size={12}
      lineHeight={15}
      color="error"
      role="alert"
      aria-live="polite"
      style={[styles.message, style]}
      {...props}
    />
  );
}

const styles = StyleSheet.create({
  message: { width: '100%' },
});
