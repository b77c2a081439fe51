import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/ui/Icon';
import { QuicksandBold, QuicksandMedium } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

type WarningBoxProps = { title: string; underline: string; onPress: () => void };

export function WarningBox({ title, underline, onPress }: WarningBoxProps) {
  const { background, border, icon, primary, secondary } = useTheme().colors.box.warning;
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({ pressed }) => [
        styles.box,
        { backgroundColor: background, borderColor: border },
        pressed && styles.pressed,
      ]}
    >
      <View style={styles.texts}>
        <QuicksandBold numberOfLines={2} style={[styles.text, { color: primary.foreground }]}>
          {title}
        </QuicksandBold>
        <QuicksandMedium numberOfLines={2} style={[styles.text, { color: secondary.foreground }]}>
          {underline}
        </QuicksandMedium>
      </View>
      <Icon name="alert" size={24} color={icon.foreground} />
    </Pressable>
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
  pressed: { opacity: 0.8 },
  texts: { flex: 1, gap: 2 },
  text: { fontSize: 14 },
});
