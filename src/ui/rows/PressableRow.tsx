import { use } from 'react';
import { type PressableProps, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Pressable } from '@/platform/input/Pressable';
import { ActionStartContext } from '../ActionStartContext';
import { useTheme } from '../theme/useTheme';

type PressableRowProps = Omit<PressableProps, 'style'> & {
  /** A `backgroundColor` in it, such as that of a selected row, gives way to the pressed colour. */
  style?: StyleProp<ViewStyle>;
  /** Colours the border, if the style has one, until the row is pressed. */
  isHighlighted?: boolean;
};

/** A row of a list: its children side by side on a background that changes while it is pressed. */
export function PressableRow({ style, isHighlighted, onPress, ...props }: PressableRowProps) {
  const onActionStart = use(ActionStartContext);
  const { item } = useTheme().colors.list;
  return (
    <Pressable
      role="button"
      onPress={
        onPress &&
        ((event) => {
          onActionStart();
          onPress(event);
        })
      }
      style={({ pressed }) => [
        styles.row,
        { backgroundColor: item.normal.background },
        style,
        isHighlighted && { borderColor: item.selected.background },
        pressed && { backgroundColor: item.pressed.background },
      ]}
      {...props}
    />
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16 },
});
