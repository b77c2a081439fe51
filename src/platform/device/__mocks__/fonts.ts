export const GLYPH_FONT = 'glyphs';
export const loadFonts = jest.fn(async () => undefined);
export const loadGlyphFont = jest.fn(async () => undefined);
export const useIsGlyphFontLoaded = () => true;
