import { Platform, StyleSheet, Text, type TextProps, type TextStyle } from 'react-native';
import { baseTheme } from './theme/baseTheme';

export const QuicksandLight = (props: TextProps) => <Text {...inFont(fonts.light, props)} />;
export const QuicksandRegular = (props: TextProps) => <Text {...inFont(fonts.regular, props)} />;
export const QuicksandMedium = (props: TextProps) => <Text {...inFont(fonts.medium, props)} />;
export const QuicksandBold = (props: TextProps) => <Text {...inFont(fonts.bold, props)} />;
export const SystemItalic = (props: TextProps) => <Text {...inFont(fonts.italic, props)} />;

function inFont(font: TextStyle, { style, ...props }: TextProps): TextProps {
  return {
    maxFontSizeMultiplier: baseTheme.helpers.maxFontSizeMultiplier,
    style: [styles.fromStart, font, style],
    ...props,
  };
}

const { quicksand, system } = baseTheme.fonts;

// The name of a font alone selects its face. A weight beside it would make browsers
// embolden a face that is bold already.
const fonts = StyleSheet.create({
  light: { fontFamily: quicksand.normal[300] },
  regular: { fontFamily: quicksand.normal[400] },
  medium: { fontFamily: quicksand.normal[500] },
  bold: { fontFamily: quicksand.normal[700] },
  italic: { fontFamily: system.italic[400], fontStyle: 'italic' },
});

const styles = StyleSheet.create({
  // A Latin name on an Arabic screen starts where the Arabic texts do. Phones mean that by "left".
  fromStart: { textAlign: Platform.OS === 'web' ? ('start' as 'left') : 'left' },
});
