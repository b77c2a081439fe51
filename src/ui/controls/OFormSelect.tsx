import { StyleSheet, View } from 'react-native';
import { Icon } from '../Icon';
import { PressableOpacity } from '../PressableOpacity';
import { Text } from '../Text';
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
    <PressableOpacity
      onPress={onPress}
      pressedOpacity={0.8}
      style={[styles.field, { backgroundColor: normal.background }]}
    >
      <View style={styles.texts}>
        <Text
          size={value ? 10 : 16}
          lineHeight={value ? 10 : 20}
          color={look.placeholder}
          numberOfLines={1}
        >
          {placeholder}
        </Text>
        {value ? (
          <Text lineHeight={20} color={look} numberOfLines={1}>
            {value}
          </Text>
        ) : null}
      </View>
      <Icon name="chevronRight" size={18} color={normal.placeholder.foreground} />
    </PressableOpacity>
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
  texts: { flex: 1 },
});
