import { Platform, StyleSheet, View, type ViewProps } from 'react-native';
import { Pressable } from '@/platform/input/Pressable';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { OPERATORS, Operator } from '../calculator/operators';

type CalculatorStripProps = ViewProps & { onPress: (operator: Operator) => void };

/** The operator keys above the keyboard. */
export function CalculatorStrip({ onPress, style, ...props }: CalculatorStripProps) {
  const { normal, pressed } = useTheme().colors.calculator;
  return (
    <View style={[styles.strip, style]} {...props}>
      {Object.values(Operator).map((operator) => (
        <Pressable
          key={operator}
          role="button"
          onPress={() => onPress(operator)}
          style={(press) => [
            styles.key,
            operator === Operator.Equation && styles.last,
            {
              backgroundColor: (press.pressed ? pressed : normal).background,
              borderColor: normal.border,
            },
          ]}
        >
          <Text size={28} color={normal} adjustsFontSizeToFit numberOfLines={1}>
            {OPERATORS[operator]}
          </Text>
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', width: '100%', height: 40 },
  key: {
    flex: 1,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderEndWidth: StyleSheet.hairlineWidth,
    borderBottomWidth: Platform.OS === 'ios' ? StyleSheet.hairlineWidth : 0,
  },
  last: { borderEndWidth: 0 },
});
