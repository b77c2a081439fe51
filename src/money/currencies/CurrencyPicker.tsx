import { StyleSheet } from 'react-native';
import { Icon } from '@/ui/Icon';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

type CurrencyPickerProps = {
  label: string;
  /** The ISO code of the selected currency. */
  value: string;
  onPress: () => void;
};

/** A form row that opens the currency list. */
export function CurrencyPicker({ label, value, onPress }: CurrencyPickerProps) {
  const { field, label: text } = useTheme().colors;
  return (
    <PressableOpacity
      onPress={onPress}
      pressedOpacity={0.8}
      style={[styles.row, { backgroundColor: field.normal.background }]}
    >
      <Text numberOfLines={1} style={styles.label}>
        {label}
      </Text>
      <Text color="secondary" numberOfLines={1}>
        {value}
      </Text>
      <Icon name="chevronRight" size={24} color={text.secondary.foreground} />
    </PressableOpacity>
  );
}

const styles = StyleSheet.create({
  row: {
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 12,
    borderRadius: 8,
  },
  label: { flex: 1 },
});
