import { Platform } from 'react-native';
import { baseTheme } from './baseTheme';

const { fonts, fontWeights } = baseTheme;

function typeface(name: keyof typeof fontWeights) {
  const weight = fontWeights[name];
  return {
    fontFamily: fonts.quicksand.normal[weight],
    // The weight is for the system's font, which draws the letters that Quicksand lacks. Android
    // takes it from the font file, and would replace a loaded font that is asked for as bold.
    fontWeight: Platform.OS === 'android' ? 'normal' : weight,
  } as const;
}

export const TYPEFACES = {
  light: typeface('light'),
  regular: typeface('regular'),
  medium: typeface('medium'),
  bold: typeface('bold'),
};
