import { StyleSheet, View } from 'react-native';
import { Icon } from '@/ui/Icon';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

type WarningBoxProps = { title: string; underline: string; onPress: () => void };

export function WarningBox({ title, underline, onPress }: WarningBoxProps) {
  const { background, border, icon, primary, secondary } = useTheme().colors.box.warning;
  return (
    <PressableOpacity
      onPress={onPress}
      pressedOpacity={0.8}
      style={[styles.box, { backgroundColor: background, borderColor: border }]}
    >
      <View style={styles.texts}>
        <Text weight="bold" size={14} color={primary} numberOfLines={2}>
          {title}
        </Text>
        <Text size={14} color={secondary} numberOfLines={2}>
          {underline}
        </Text>
      </View>
      <Icon name="alert" size={24} color={icon.foreground} />
    </PressableOpacity>
  );
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderRadius: 10,
    borderWidth: StyleSheet.hairlineWidth,
  },
  texts: { flex: 1, gap: 2 },
});
