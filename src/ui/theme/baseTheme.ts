/*
 * Holds what the light and dark themes share: breakpoints, fonts and text helpers. Both themes
 * spread it into themselves.
 */
import { Platform } from 'react-native';

// Quicksand has only Latin letters. For others, such as Cyrillic, browsers would use a serif font.
const withFallback = (face: string) =>
  Platform.OS === 'web' ? `${face}, system-ui, sans-serif` : face;

/**
 * `as const` keeps the weights as literal types, so that '300' from `fontWeights` can index
 * `fonts.quicksand.normal` in `typefaces.ts`. A new weight needs a face under the same number.
 */
export const baseTheme = {
  breakpoints: [640, 768, 1024, 1280, 1536],
  fonts: {
    quicksand: {
      normal: {
        300: withFallback('Quicksand-Light'),
        400: withFallback('Quicksand-Regular'),
        500: withFallback('Quicksand-Medium'),
        700: withFallback('Quicksand-Bold'),
      },
    },
    system: { normal: { 400: 'System' }, italic: { 400: 'System' } },
  },
  fontWeights: { light: '300', regular: '400', medium: '500', bold: '700' },
  fontStyles: { normal: 'normal', italic: 'italic' },
  helpers: {
    maxFontSizeMultiplier: 1.2,
    lineThrough: { textDecorationLine: 'line-through', textDecorationStyle: 'solid' },
  },
} as const;
