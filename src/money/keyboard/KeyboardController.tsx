import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { KeyboardFrame } from '@/platform/input/KeyboardFrame';
import { useTheme } from '@/ui/theme/useTheme';
import { safeAreaBottomOffset } from '@/ui/window/safeAreaOffsets';
import { deliverTypedAmounts } from '../calculator/typedAmounts';

type KeyboardControllerProps = {
  /** "auto" scrolls the focused field into view, "fixed" leaves room for the keyboard. */
  preset?: 'auto' | 'fixed';
  renderKeyboardAccessoryView?: () => ReactNode;
  renderActionView?: () => ReactNode;
  children: ReactNode;
};

/**
 * A screen's content with a bar above the keyboard and actions at the bottom. It must reach the
 * bottom edge of the screen, from where the bar is lifted by the keyboard's height.
 */
export function KeyboardController({
  preset = 'auto',
  renderKeyboardAccessoryView,
  renderActionView,
  children,
}: KeyboardControllerProps) {
  return (
    // On phones a press doesn't blur the field, so flush its debounced amount on every touch.
    <View style={styles.fill} onTouchStart={deliverTypedAmounts}>
      <KeyboardFrame
        scrolls={preset === 'auto'}
        accessory={renderKeyboardAccessoryView?.()}
        actions={renderActionView && <ActionView>{renderActionView()}</ActionView>}
      >
        {children}
      </KeyboardFrame>
    </View>
  );
}

function ActionView({ children }: { children: ReactNode }) {
  const { background } = useTheme().colors.container.secondary;
  const paddingBottom = safeAreaBottomOffset(useSafeAreaInsets());
  return (
    <View style={[styles.actions, { backgroundColor: background, paddingBottom }]}>{children}</View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  actions: { width: '100%', marginTop: 'auto', paddingTop: 10 },
});
