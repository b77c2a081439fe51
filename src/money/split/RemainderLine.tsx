import { MarkedText } from '@/localisation/MarkedText';
import { HIT_SLOP } from '@/ui/hitSlop';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { Text, type TextProps } from '@/ui/Text';
import { toPercentage } from './percentages';

type RemainderLineProps = {
  /** Only its sign counts: something is left, nothing is, or the total is exceeded. */
  remainder: number;
  /** Only a line with something left can be pressed. */
  onPress: () => void;
} & ({ fraction: number } | { amount: string });

const Left = (props: TextProps) => <Text weight="bold" color="highlight" {...props} />;
const Exact = (props: TextProps) => <Text weight="bold" {...props} />;
const Exceeded = (props: TextProps) => <Text weight="bold" color="error" {...props} />;

/** "25% remaining" or "€5.00 exceeded", for the bar above the keyboard. */
export function RemainderLine({ remainder, onPress, ...shown }: RemainderLineProps) {
  const state = remainder < 0 ? 'exceeded' : 'remaining';
  const tags = { 0: remainder > 0 ? Left : remainder < 0 ? Exceeded : Exact };
  const line = (
    <Text size={14} numberOfLines={1}>
      {'amount' in shown ? (
        <MarkedText textKey={`signed_in.expenses.amount_${state}`} tags={tags} values={shown} />
      ) : (
        <MarkedText
          textKey={`signed_in.expenses.percentage_${state}`}
          tags={tags}
          values={{ percentage: toPercentage(Math.abs(shown.fraction)) }}
        />
      )}
    </Text>
  );

  if (remainder <= 0) return line;
  return (
    <PressableOpacity hitSlop={HIT_SLOP} onPress={onPress}>
      {line}
    </PressableOpacity>
  );
}
