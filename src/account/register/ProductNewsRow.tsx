/*
 * Draws a checkbox with a two-line label. The caller owns the tick: a press only reports the
 * opposite of `isChecked`, and the box changes once the new value comes back as a prop. The bounce
 * is independent of that and starts with the press.
 */
import { Pressable, StyleSheet } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { useTranslation } from '@/localisation/useTranslation';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

type ProductNewsRowProps = {
  isChecked: boolean;
  onChange: (isChecked: boolean) => void;
  /**
   * Makes the box a circle: it is 25 wide, and a radius of 13 is just over half of that.
   */
  isRound?: boolean;
};

/** The checkbox for subscribing to product news by email. */
export function ProductNewsRow({ isChecked, onChange, isRound = false }: ProductNewsRowProps) {
  const { t } = useTranslation();
  const { checkbox, container, label } = useTheme().colors;
  const scale = useSharedValue(1);
  // Follows the shared value on the UI thread, so the bounce doesn't render the component again.
  const bounce = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));

  function change() {
    // Shrinks to 80% within 80 ms, then springs back to full size.
    scale.set(withSequence(withTiming(0.8, { duration: 80 }), withSpring(1)));
    onChange(!isChecked);
  }

  const { background } = container.success;
  // Stands after the default border in the style list, so its colour wins when ticked. Unticked,
  // `undefined` leaves the default.
  const look = isChecked ? { borderColor: background, backgroundColor: background } : undefined;
  return (
    <Pressable role="checkbox" aria-checked={isChecked} onPress={change} style={styles.row}>
      <Animated.View
        style={[
          styles.box,
          { borderColor: label.secondary.foreground },
          isRound && styles.circle,
          look,
          bounce,
        ]}
      >
        {isChecked && (
          <Icon name="check" size={15} strokeWidth={4} color={checkbox.selected.foreground} />
        )}
      </Animated.View>
      <Text lineHeight={18} style={styles.label}>
        {t('signed_out.register.checkbox_label_first')}
        {'\n'}
        {t('signed_out.register.checkbox_label_second')}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    maxWidth: '100%',
    gap: 12,
  },
  box: {
    width: 25,
    height: 25,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: 8,
  },
  label: { flexShrink: 1 },
  circle: { borderWidth: 3, borderRadius: 13 },
});
