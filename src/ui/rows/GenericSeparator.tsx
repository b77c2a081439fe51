import { StyleSheet, View } from 'react-native';
import { useTheme } from '../theme/useTheme';

export function GenericSeparator() {
  const { colors } = useTheme();
  return <View style={[styles.line, { backgroundColor: colors.border.primary }]} />;
}

const styles = StyleSheet.create({
  line: { height: StyleSheet.hairlineWidth, alignSelf: 'stretch' },
});
