import { memoize } from 'es-toolkit/function';
import { createContext, use } from 'react';
import {
  type TextProps as NativeTextProps,
  Platform,
  type StyleProp,
  StyleSheet,
  type TextStyle,
} from 'react-native';
import { NativeText } from '@/platform/views/NativeText';
import { baseTheme } from './theme/baseTheme';
import type { Theme } from './theme/Theme';
import { TYPEFACES } from './theme/typefaces';
import { useTheme } from './theme/useTheme';

type LabelName = Exclude<keyof Theme['colors']['label'], 'amount' | 'status'>;

/** The name of a label colour, or any entry of the theme with a foreground, such as an amount's. */
export type TextColor = LabelName | { foreground: string };

type Look = { weight: keyof typeof FACES; size: number; color: TextColor; centered?: boolean };

// These are props only: nested texts would not inherit them from a style.
type WithoutLook = { [Name in 'color' | 'fontSize' | 'fontFamily' | 'fontWeight']?: never };

export type TextProps = Omit<NativeTextProps, 'style'> &
  Partial<Look> & {
    lineHeight?: number;
    style?: StyleProp<TextStyle & WithoutLook>;
  };

const LookContext = createContext<Look>({ weight: 'medium', size: 16, color: 'primary' });

/** Medium, 16 and primary by default. Inside another `Text`, the defaults are that text's look. */
export function Text({ weight, size, color, lineHeight, centered, style, ...props }: TextProps) {
  const { label } = useTheme().colors;
  const outer = use(LookContext);
  const look = {
    weight: weight ?? outer.weight,
    size: size ?? outer.size,
    color: color ?? outer.color,
    // iOS aligns a paragraph by its first character, which may belong to a nested text.
    centered: centered ?? outer.centered,
  };
  const Face = FACES[look.weight];
  const { foreground } = typeof look.color === 'string' ? label[look.color] : look.color;

  return (
    <LookContext value={look}>
      <Face
        style={[
          lineStyle({ fontSize: look.size, lineHeight, color: foreground }),
          look.centered && styles.centered,
          style,
        ]}
        {...props}
      />
    </LookContext>
  );
}

// The app has few different text styles. Registered ones are CSS classes in browsers, which cost a fraction of
// inline styles.
const lineStyle = memoize((line: TextStyle) => StyleSheet.create({ line }).line, {
  getCacheKey: ({ fontSize, lineHeight, color }) => `${fontSize} ${lineHeight} ${String(color)}`,
});

// These set only the typeface. They are for looks that are animated or arrive as a whole style.
const QuicksandLight = (props: NativeTextProps) => inFont(fonts.light, props);
export const QuicksandRegular = (props: NativeTextProps) => inFont(fonts.regular, props);
export const QuicksandMedium = (props: NativeTextProps) => inFont(fonts.medium, props);
export const QuicksandBold = (props: NativeTextProps) => inFont(fonts.bold, props);
/** Unused. No text is in italics. */
export const SystemItalic = (props: NativeTextProps) => inFont(fonts.italic, props);

const inFont = (font: TextStyle, { style, ...props }: NativeTextProps) => (
  <NativeText
    maxFontSizeMultiplier={baseTheme.helpers.maxFontSizeMultiplier}
    style={[styles.fromStart, props.numberOfLines !== undefined && styles.shrinkable, font, style]}
    {...props}
  />
);

const FACES = {
  light: QuicksandLight,
  regular: QuicksandRegular,
  medium: QuicksandMedium,
  bold: QuicksandBold,
};

const fonts = StyleSheet.create({
  ...TYPEFACES,
  italic: { fontFamily: baseTheme.fonts.system.italic[400], fontStyle: 'italic' },
});

const styles = StyleSheet.create({
  // Aligns by layout direction, even a Latin name in an RTL layout. On phones "left" means "start".
  fromStart: { textAlign: Platform.OS === 'web' ? ('start' as 'left') : 'left' },
  // Browsers keep a text of several lines as wide as its longest word, and cut off its neighbour.
  shrinkable: { minWidth: 0 },
  centered: { textAlign: 'center' },
});
