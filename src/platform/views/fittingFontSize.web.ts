type Font = { fontFamily: string; fontSize: number };

export type FittingFontSize = (text: string, font: Font, width: number) => number;

let context: CanvasRenderingContext2D | null;

/** The largest font size, up to the given one, at which one line of text fits the width. */
export const fittingFontSize: FittingFontSize = (text, { fontFamily, fontSize }, width) => {
  context ??= document.createElement('canvas').getContext('2d');
  if (!context || width <= 0) return fontSize;
  context.font = `${fontSize}px ${fontFamily}`;
  return fontSize * Math.min(1, width / context.measureText(text).width);
};
