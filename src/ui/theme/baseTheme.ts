export const baseTheme = {
  breakpoints: [640, 768, 1024, 1280, 1536],
  fonts: {
    quicksand: {
      normal: {
        300: 'Quicksand-Light',
        400: 'Quicksand-Regular',
        500: 'Quicksand-Medium',
        700: 'Quicksand-Bold',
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
