import { linkProps } from '@/platform/links/linkProps';
import { Text, type TextProps } from './Text';

/** A link to one of our web pages within a sentence, such as a tag of a `MarkedText`. */
export function InlineLink({ url, ...props }: TextProps & { url: string }) {
  return <Text color="link" {...linkProps(url)} {...props} />;
}
