import glyphs from '@react-native-vector-icons/fontawesome-free-solid/glyphmaps/FontAwesomeFreeSolid.json';
// biome-ignore lint/style/noRestrictedImports: a glyph needs its own font
import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native';
import { GLYPH_FONT, useIsGlyphFontLoaded } from '@/platform/device/fonts';
import { categoryColors } from '@/ui/theme/categoryColors';
import { useTheme } from '@/ui/theme/useTheme';

export type GlyphLook = { size?: number; color?: string; style?: StyleProp<TextStyle> };

type FontAwesomeCategoryProps = GlyphLook & { icon: string; main_id: number };

const CODE_POINTS: Record<string, number | undefined> = glyphs;

/** The glyph that the server names for a category, by default in the colour of its main category. */
export function FontAwesomeCategory({
  icon,
  main_id,
  size = 16,
  color,
  style,
}: FontAwesomeCategoryProps) {
  const { foreground } = categoryColors(useTheme(), main_id);
  const isFontLoaded = useIsGlyphFontLoaded();
  // The widest glyphs take 1.25 em. A fixed box keeps the texts beside it in line.
  const box = { width: size * 1.25, height: size * 1.25, lineHeight: size * 1.25 };

  return (
    <Text
      aria-hidden
      selectable={false}
      allowFontScaling={false}
      style={[styles.glyph, box, { fontSize: size, color: color ?? foreground }, style]}
    >
      {isFontLoaded && String.fromCodePoint(CODE_POINTS[icon] ?? glyphs.tag)}
    </Text>
  );
}

const styles = StyleSheet.create({
  glyph: { fontFamily: GLYPH_FONT, textAlign: 'center', includeFontPadding: false },
});
