import { loadAsync, useFonts } from 'expo-font';
import { loadTypeface } from './loadTypeface';

export const loadFonts = () =>
  Promise.all([
    loadTypeface(
      'Quicksand-Light',
      300,
      require('@expo-google-fonts/quicksand/300Light/Quicksand_300Light.ttf'),
    ),
    loadTypeface(
      'Quicksand-Regular',
      400,
      require('@expo-google-fonts/quicksand/400Regular/Quicksand_400Regular.ttf'),
    ),
    loadTypeface(
      'Quicksand-Medium',
      500,
      require('@expo-google-fonts/quicksand/500Medium/Quicksand_500Medium.ttf'),
    ),
    loadTypeface(
      'Quicksand-Bold',
      700,
      require('@expo-google-fonts/quicksand/700Bold/Quicksand_700Bold.ttf'),
    ),
  ]);

export const GLYPH_FONT = 'FontAwesome-Solid';

const glyphFont = {
  [GLYPH_FONT]: require('@react-native-vector-icons/fontawesome-free-solid/fonts/fa-solid-900.ttf'),
};

/** The font of the category glyphs. It is large and the first screen has none, so it loads later. */
export const loadGlyphFont = () => loadAsync(glyphFont);

export const useIsGlyphFontLoaded = () => useFonts(glyphFont)[0];
