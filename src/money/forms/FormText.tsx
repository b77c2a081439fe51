import { StyleSheet } from 'react-native';
import { Text, type TextProps } from '@/ui/Text';

/** Explanatory text in a form. */
export function FormText({ style, ...props }: TextProps) {
  return <Text lineHeight={22} style={[styles.text, style]} {...props} />;
}

const styles = StyleSheet.create({ text: { marginBottom: 16 } });
