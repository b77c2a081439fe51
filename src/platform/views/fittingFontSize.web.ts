type Font = { fontFamily: string; fontSize: number };

export type FittingFontSize = (text: string, font: Font, width: number) => number;

let context: CanvasRenderingContext2D | null;

/** The size, no larger than that of the font, at which a line of text fits into the width. */
export const fittingFontSize: FittingFontSize = (text, { fontFamily, fontSize }, width) => {
  context ??= document.createElement('canvas').getContext('2d');
  if (!context || width <= 0) return fontSize;
  context.font = `${fontSize}px ${fontFamily}`;
  return fontSize * Math.min(1, width / context.measureText(text).width);
};
