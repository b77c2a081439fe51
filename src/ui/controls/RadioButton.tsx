import { StyleSheet, View, type ViewProps } from 'react-native';
import { useTheme } from '../theme/useTheme';

/** A visual-only radio button. The row around it handles presses and accessibility. */
export function RadioButton({ selected, style, ...props }: ViewProps & { selected: boolean }) {
  const { normal, selected: chosen } = useTheme().colors.radio;
  return (
    <View
      style={[styles.ring, { borderColor: normal.border, backgroundColor: normal.center }, style]}
      {...props}
    >
      {selected && <View style={[styles.dot, { backgroundColor: chosen.center }]} />}
    </View>
  );
}

const styles = StyleSheet.create({
  ring: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 12,
  },
  dot: { width: 8, height: 8, borderRadius: 4 },
});
