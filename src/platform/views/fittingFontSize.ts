import type { FittingFontSize } from './fittingFontSize.web';

/** Phones shrink a text with `adjustsFontSizeToFit` themselves. */
export const fittingFontSize: FittingFontSize = (_text, { fontSize }) => fontSize;
