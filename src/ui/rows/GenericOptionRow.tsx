import { StyleSheet } from 'react-native';
import { Icon } from '../Icon';
import { PressableOpacity } from '../PressableOpacity';
import { Text } from '../Text';
import { useTheme } from '../theme/useTheme';

type GenericOptionRowProps = { name: string; value: string; onPressCell: () => void };

/** A form row that names a setting, shows its value and opens its chooser. */
export function GenericOptionRow({ name, value, onPressCell }: GenericOptionRowProps) {
  const { field, label } = useTheme().colors;
  return (
    <PressableOpacity
      onPress={onPressCell}
      pressedOpacity={0.8}
      style={[styles.row, { backgroundColor: field.normal.background }]}
    >
      <Text numberOfLines={1} style={styles.name}>
        {name}
      </Text>
      <Text color="secondary" numberOfLines={1}>
        {value}
      </Text>
      <Icon name="chevronRight" size={18} color={label.secondary.foreground} />
    </PressableOpacity>
  );
}

const styles = StyleSheet.create({
  row: {
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 12,
    borderRadius: 8,
  },
  name: { flex: 1 },
});
