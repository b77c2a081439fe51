import { Pressable, StyleSheet } from 'react-native';
import { Icon } from '@/ui/Icon';
import { QuicksandMedium } from '@/ui/Text';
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
    <Pressable
      role="button"
      onPress={onPress}
      style={({ pressed }) => [
        styles.row,
        { backgroundColor: field.normal.background },
        pressed && styles.pressed,
      ]}
    >
      <QuicksandMedium numberOfLines={1} style={[styles.label, { color: text.primary.foreground }]}>
        {label}
      </QuicksandMedium>
      <QuicksandMedium
        numberOfLines={1}
        style={[styles.value, { color: text.secondary.foreground }]}
      >
        {value}
      </QuicksandMedium>
      <Icon name="chevronRight" size={24} color={text.secondary.foreground} />
    </Pressable>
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
  pressed: { opacity: 0.8 },
  label: { flex: 1, fontSize: 16 },
  value: { fontSize: 16 },
});
