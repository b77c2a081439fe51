import { Keyboard, type StyleProp, type ViewStyle } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { useLock } from '@/state/useLock';
import { SplitToolButton } from './SplitToolButton';

type SplitEquallyButtonProps = {
  hasShares: boolean;
  onSplitEqually: () => void;
  onClear: () => void;
  style?: StyleProp<ViewStyle>;
};

/** Splits equally or, once anybody has a share, clears the split. */
export function SplitEquallyButton({
  hasShares,
  onSplitEqually,
  onClear,
  style,
}: SplitEquallyButtonProps) {
  const { t } = useTranslation();
  // Half a second, because the second click of a slow double-click would undo the first.
  const press = useLock(async () => {
    Keyboard.dismiss();
    if (hasShares) onClear();
    else onSplitEqually();
  }, 500);
  return (
    <SplitToolButton onPress={press} style={style}>
      {t(hasShares ? 'signed_in.expenses.clear' : 'signed_in.expenses.split_equal')}
    </SplitToolButton>
  );
}
