import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** The round background of an icon at the start of a row. */
export const IconPlate = ({ color, children }: { color: string; children: ReactNode }) => (
  <View style={[styles.plate, { backgroundColor: color }]}>{children}</View>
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
