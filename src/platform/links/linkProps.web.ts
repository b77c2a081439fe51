/** The props that make a `Text` open a web address in the browser. */
export type LinkProps = (url: string) => object;

// A real anchor, because a text with only `onPress` doesn't react to the Enter key.
export const linkProps: LinkProps = (href) => ({
  href,
  hrefAttrs: { target: '_blank', rel: 'noopener noreferrer' },
});
