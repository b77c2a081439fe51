import { StyleSheet, View, type ViewProps } from 'react-native';
import { GenericSeparator } from './GenericSeparator';
import { PressableRow } from './PressableRow';

type OListOptionProps = ViewProps & {
  onPressListItem?: () => void;
  height?: number;
  withBorder?: boolean;
  withMargin?: boolean;
};

/** A full-width row that is one touch target: its children get no touches. */
export function OListOption({
  onPressListItem,
  height,
  withBorder = true,
  withMargin = false,
  style,
  children,
  ...props
}: OListOptionProps) {
  return (
    <PressableRow
      role={onPressListItem && 'button'}
      disabled={!onPressListItem}
      onPress={onPressListItem}
      style={[styles.option, { height, paddingHorizontal: withMargin ? 20 : 0 }, style]}
      {...props}
    >
      {children}
      {withBorder && (
        <View style={styles.border}>
          <GenericSeparator />
        </View>
      )}
    </PressableRow>
  );
}

const styles = StyleSheet.create({
  option: { alignSelf: 'stretch', pointerEvents: 'box-only' },
  border: { position: 'absolute', left: 0, right: 0, bottom: 0 },
});
