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

// Only `fontFamily` selects the face. Adding `fontWeight` would make browsers apply synthetic bold
// to a face that is already bold.
const fonts = StyleSheet.create({
  light: { fontFamily: quicksand.normal[300] },
  regular: { fontFamily: quicksand.normal[400] },
  medium: { fontFamily: quicksand.normal[500] },
  bold: { fontFamily: quicksand.normal[700] },
  italic: { fontFamily: system.italic[400], fontStyle: 'italic' },
});

const styles = StyleSheet.create({
  // Aligns by layout direction, even a Latin name in an RTL layout. On phones "left" means "start".
  fromStart: { textAlign: Platform.OS === 'web' ? ('start' as 'left') : 'left' },
});
