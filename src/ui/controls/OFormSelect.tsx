import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '../Icon';
import { QuicksandMedium } from '../Text';
import { useTheme } from '../theme/useTheme';

type OFormSelectProps = {
  placeholder: string;
  value?: string;
  /** Only dims the texts. `onPress` still fires, so it can explain why the field is disabled. */
  disabled?: boolean;
  onPress: () => void;
};

export function OFormSelect({ placeholder, value, disabled = false, onPress }: OFormSelectProps) {
  const { normal, disabled: faded } = useTheme().colors.field;
  const look = disabled ? faded : normal;
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({ pressed }) => [
        styles.field,
        { backgroundColor: normal.background },
        pressed && styles.pressed,
      ]}
    >
      <View style={styles.texts}>
        <QuicksandMedium
          numberOfLines={1}
          style={[
            value ? styles.caption : styles.placeholder,
            { color: look.placeholder.foreground },
          ]}
        >
          {placeholder}
        </QuicksandMedium>
        {value ? (
          <QuicksandMedium numberOfLines={1} style={[styles.value, { color: look.foreground }]}>
            {value}
          </QuicksandMedium>
        ) : null}
      </View>
      <Icon name="chevronRight" size={18} color={normal.placeholder.foreground} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  field: {
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderRadius: 10,
  },
  pressed: { opacity: 0.8 },
  texts: { flex: 1 },
  placeholder: { fontSize: 16, lineHeight: 20 },
  caption: { fontSize: 10, lineHeight: 10 },
  value: { fontSize: 16, lineHeight: 20 },
});
