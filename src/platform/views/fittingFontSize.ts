import type { FittingFontSize } from './fittingFontSize.web';

/** Phones shrink text natively with `adjustsFontSizeToFit`. */
export const fittingFontSize: FittingFontSize = (_text, { fontSize }) => fontSize;
