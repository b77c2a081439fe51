import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Icon } from '../Icon';
import { useTheme } from '../theme/useTheme';

type GenericCheckBoxProps = {
  isSelected: boolean;
  isPartialSelected?: boolean;
  isDisabled?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** A visual-only checkbox at the end of a row. The row handles presses and accessibility. */
export function GenericCheckBox({
  isSelected,
  isPartialSelected = false,
  isDisabled = false,
  style,
}: GenericCheckBoxProps) {
  const { checkbox } = useTheme().colors;
  const isMarked = isSelected || isPartialSelected;
  const preset = isDisabled ? checkbox.disabled : isMarked ? checkbox.selected : checkbox.normal;
  return (
    <View
      style={[
        styles.box,
        { borderColor: preset.border, backgroundColor: preset.background },
        style,
      ]}
    >
      {(isMarked || isDisabled) && (
        <Icon
          name={isSelected ? 'check' : 'minus'}
          size={12}
          strokeWidth={4}
          color={preset.foreground}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    position: 'absolute',
    end: 16,
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 10,
  },
});
