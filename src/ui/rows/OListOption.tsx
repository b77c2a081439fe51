import { Pressable, StyleSheet, View, type ViewProps } from 'react-native';
import { useTheme } from '../theme/useTheme';
import { GenericSeparator } from './GenericSeparator';

type OListOptionProps = ViewProps & {
  onPressListItem?: () => void;
  height?: number;
  withBorder?: boolean;
  withMargin?: boolean;
};

/** A full-width row that is one touch target: its children get no touches. */
export function OListOption({
  testID,
  onPressListItem,
  height,
  withBorder = true,
  withMargin = false,
  style,
  children,
  ...props
}: OListOptionProps) {
  const { item } = useTheme().colors.list;
  return (
    <Pressable
      role={onPressListItem && 'button'}
      testID={testID}
      disabled={!onPressListItem}
      onPress={onPressListItem}
      style={styles.option}
    >
      {({ pressed }) => (
        <View
          pointerEvents="none"
          style={[
            styles.row,
            { height, backgroundColor: item[pressed ? 'pressed' : 'normal'].background },
            withMargin && styles.margin,
            style,
          ]}
          {...props}
        >
          {children}
          {withBorder && (
            <View style={styles.border}>
              <GenericSeparator />
            </View>
          )}
        </View>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  option: { alignSelf: 'stretch' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  margin: { paddingHorizontal: 20 },
  border: { position: 'absolute', left: 0, right: 0, bottom: 0 },
});
