/*
 * Draws a pressable card whose kind picks both its colours, from the theme's box entry, and its
 * icon. The texts take the width that the icon leaves, and each is cut off after two lines.
 */
import { StyleSheet, View } from 'react-native';
import { Icon } from './Icon';
import { PressableOpacity } from './PressableOpacity';
import { Text } from './Text';
import { useTheme } from './theme/useTheme';

type NoticeBoxProps = {
  kind: 'info' | 'warning';
  title: string;
  underline: string;
  onPress: () => void;
};

/** A coloured card with two lines of text, which leads to more. */
export function NoticeBox({ kind, title, underline, onPress }: NoticeBoxProps) {
  const { box } = useTheme().colors;
  const { background, icon, primary, secondary } = box[kind];
  // A border colour is read for warnings only. An info card uses its background instead, so its
  // hairline is there but blends in, and both kinds take up the same space.
  const border = kind === 'warning' ? box.warning.border : background;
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
      <Icon name={kind === 'warning' ? 'alert' : 'info'} size={24} color={icon.foreground} />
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
