import { Children, type ComponentType, type ReactNode } from 'react';
// biome-ignore lint/style/noRestrictedImports: `ui/Text` is built on this module
import { Text, type TextProps } from 'react-native';

export type NativeText = ComponentType<TextProps>;

/** React Native's text. Browsers lack `adjustsFontSizeToFit`, which this adds for single lines. */
export const NativeText: NativeText = ({
  adjustsFontSizeToFit,
  minimumFontScale,
  children,
  ...props
}) =>
  adjustsFontSizeToFit ? (
    <Text {...props} style={[props.style, CLIPPED]}>
      <ShrinkingLine minimumScale={minimumFontScale}>{separate(children)}</ShrinkingLine>
    </Text>
  ) : (
    <Text {...props}>{separate(children)}</Text>
  );

/**
 * Gives each string beside other children an element of its own. A browser that translates the page
 * replaces the text nodes, and React finds the new one only if it is its element's only child.
 */
const separate = (children: ReactNode) =>
  Array.isArray(children)
    ? Children.map(children, (part) => (typeof part === 'object' ? part : <span>{part}</span>))
    : children;

const CLIPPED = { textOverflow: 'clip' } as TextProps['style'];

type ShrinkingLineProps = { minimumScale?: number; children: ReactNode };

const ShrinkingLine = ({ minimumScale = 0.25, children }: ShrinkingLineProps) => (
  <span
    ref={keepFitted}
    style={{
      display: 'inline-block',
      verticalAlign: 'top',
      maxWidth: `${100 / minimumScale}%`,
      // Safari 16 draws nothing in a box that is clipped on one axis only.
      overflow: 'clip',
      textOverflow: 'ellipsis',
      textDecoration: 'inherit',
    }}
  >
    {children}
  </span>
);

/** Scales with a transform: a smaller font would change the layout that it was measured in. */
function keepFitted(line: HTMLSpanElement) {
  const text = line.parentElement as HTMLElement;
  const observer = new ResizeObserver(() => {
    const { direction, paddingLeft, paddingRight } = getComputedStyle(text);
    const room =
      text.clientWidth - Number.parseFloat(paddingLeft) - Number.parseFloat(paddingRight);
    line.style.transformOrigin = direction === 'rtl' ? 'right' : 'left';
    line.style.scale = line.offsetWidth > room ? `${room / line.offsetWidth}` : '';
  });
  observer.observe(text);
  observer.observe(line);
  return () => observer.disconnect();
}
