import { type ReactNode, useRef } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { SplitTemplateShareType } from '@/api/entities/enumerations';
import { truncateNickname } from '@/api/truncateNickname';
import { Pressable } from '@/platform/input/Pressable';
import { HIT_SLOP_VERTICAL } from '@/ui/hitSlop';
import { Icon } from '@/ui/Icon';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { MULTIPLIER_BOX, MultiplierButton } from './MultiplierButton';
import { PressablePercentInput } from './PressablePercentInput';

/** How long a stepper that was opened stays open after its last step. */
export const STEPPER_OPEN_MS = 3000;

type ShareRowProps = {
  name: string;
  avatar?: ReactNode;
  type: SplitTemplateShareType;
  multiplier: number;
  /** Whether the member takes part. */
  isActive: boolean;
  /** False for a share that is an amount or a percentage, which shows "-" in place of a factor. */
  hasFactor?: boolean;
  /** The minus and plus buttons: always there, or opened for a moment. */
  stepper?: 'fixed' | 'open' | 'closed';
  onPressName?: () => void;
  onPressMultiplier: () => void;
  onIncrement: () => void;
  onDecrement: () => void;
  onPercentChange?: (multiplier: number) => void;
  style?: StyleProp<ViewStyle>;
  /** Shown at the end of the row. */
  children?: ReactNode;
};

/** A member's name with their factor or percentage. Needs a `CalculatorKeyboardProvider`. */
export function ShareRow({
  name,
  avatar,
  type,
  multiplier,
  isActive,
  hasFactor = true,
  stepper = 'fixed',
  onPressName,
  onPressMultiplier,
  onIncrement,
  onDecrement,
  onPercentChange,
  style,
  children,
}: ShareRowProps) {
  const { field } = useTheme().colors;
  const isPercent = type === SplitTemplateShareType.Percent;
  const hasSteps = stepper !== 'closed';
  // A press on a fixed stepper may be the start of a scroll, so it counts only when it ends.
  const step = { name, actsOnTouchDown: stepper === 'open' };

  return (
    <View style={[styles.row, style]}>
      {/* Not a control of its own: keyboards and screen readers use the factor's button. */}
      <Pressable
        tabIndex={-1}
        hitSlop={NAME_HIT_SLOP}
        onPress={isPercent ? undefined : onPressName}
        style={styles.member}
      >
        {avatar}
        <Text
          color={isActive ? 'primary' : 'secondary'}
          lineHeight={18}
          numberOfLines={avatar ? 1 : 2}
          style={styles.name}
        >
          {truncateNickname(name)}
        </Text>
      </Pressable>
      {isPercent ? (
        <PressablePercentInput
          name={name}
          isActive={isActive}
          multiplier={multiplier}
          onChange={(fraction) => onPercentChange?.(fraction)}
        />
      ) : (
        <View
          style={[styles.stepper, hasSteps && { backgroundColor: field.multiplier.background }]}
        >
          {hasSteps && <StepButton {...step} step={-1} onStep={onDecrement} />}
          <MultiplierButton
            name={name}
            label={hasFactor ? `${multiplier}x` : '-'}
            isActive={isActive}
            onPress={onPressMultiplier}
          />
          {hasSteps && <StepButton {...step} step={1} onStep={onIncrement} />}
        </View>
      )}
      {children}
    </View>
  );
}

type StepButtonProps = { name: string; step: -1 | 1; actsOnTouchDown: boolean; onStep: () => void };

function StepButton({ name, step, actsOnTouchDown, onStep }: StepButtonProps) {
  const { highlight } = useTheme().colors.label;
  // Screen readers send a press without a touch-down.
  const hasStepped = useRef(false);

  return (
    <PressableOpacity
      aria-label={`${name}, ${step > 0 ? '+1' : '−1'}`}
      hitSlop={HIT_SLOP_VERTICAL}
      pressedOpacity={0.5}
      onPressIn={() => {
        hasStepped.current = actsOnTouchDown;
        if (actsOnTouchDown) onStep();
      }}
      onPress={() => {
        if (!hasStepped.current) onStep();
        hasStepped.current = false;
      }}
      style={styles.step}
    >
      <Icon name={step > 0 ? 'add' : 'minus'} size={16} color={highlight.foreground} />
    </PressableOpacity>
  );
}

const NAME_HIT_SLOP = { top: 6, bottom: 6 };
const { height, borderRadius } = MULTIPLIER_BOX;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  member: { flex: 1, alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: 12 },
  // Descenders reach below the line, where they would be cut off. With more, a third line would show.
  name: { flex: 1, paddingBottom: 3, marginBottom: -3 },
  stepper: { flexDirection: 'row', borderRadius },
  step: { width: 36, height, alignItems: 'center', justifyContent: 'center' },
});
