/*
 * Draws a square with the first letters of a name, coloured by the name's first word, so that
 * equal first words share a colour.
 */
import { StyleSheet, View } from 'react-native';
import { QuicksandBold } from './Text';
import { Palette } from './theme/palette';

/** Stands for a bank or another company, whose logo is not ours to draw. */
export function NameTile({ name, size }: { name: string; size: number }) {
  const [word = ''] = name.split(' ');
  // The remainder keeps the sum a valid hue: "AB" gives 65, then 65 * 31 + 66 = 2081, which leaves
  // 281. An empty name stays at 0.
  const hue = [...word].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 360, 0);
  const look = {
    width: size,
    height: size,
    borderRadius: size / 5,
    backgroundColor: `hsl(${hue}, 45%, 42%)`,
  };
  return (
    <View style={[styles.tile, look]}>
      <QuicksandBold
        aria-hidden
        maxFontSizeMultiplier={1}
        style={{ color: Palette.white[100], fontSize: size * 0.36 }}
      >
        {word.length <= 3 ? word.toUpperCase() : word.slice(0, 2)}
      </QuicksandBold>
    </View>
  );
}

const styles = StyleSheet.create({ tile: { alignItems: 'center', justifyContent: 'center' } });
