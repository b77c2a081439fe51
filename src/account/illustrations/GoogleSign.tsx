import { StyleSheet } from 'react-native';
import { QuicksandBold } from '@/ui/Text';
import { Palette } from '@/ui/theme/palette';

/** A plain letter, since the logo is not ours to draw. */
export const GoogleSign = () => (
  <QuicksandBold aria-hidden maxFontSizeMultiplier={1} style={styles.letter}>
    G
  </QuicksandBold>
);

const styles = StyleSheet.create({
  letter: {
    width: 22,
    fontSize: 22,
    lineHeight: 26,
    textAlign: 'center',
    color: Palette.blue[500],
  },
});
