import { Text, type TextProps } from '@/ui/Text';

/** The heading of a form. */
export function Title(props: TextProps) {
  return <Text weight="bold" size={18} {...props} />;
}
