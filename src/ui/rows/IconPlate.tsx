import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

type IconPlateProps = { color: string; style?: StyleProp<ViewStyle>; children: ReactNode };

/** The round background of an icon at the start of a row. */
export const IconPlate = ({ color, style, children }: IconPlateProps) => (
  <View style={[styles.plate, { backgroundColor: color }, style]}>{children}</View>
);

const styles = StyleSheet.create({
  plate: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
  },
});
