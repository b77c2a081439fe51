import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CalculatorAccessory } from '@/money/keyboard/CalculatorAccessory';
import { CalculatorKeyboardProvider } from '@/money/keyboard/CalculatorKeyboardProvider';
import { KeyboardController } from '@/money/keyboard/KeyboardController';
import { PAGE_COLUMN, Page, PageVariant } from '@/ui/Page';

/** A scrolling page with the calculator above the keyboard and a button at the bottom. */
export const RequestFormPage = ({
  button,
  children,
}: {
  button: ReactNode;
  children: ReactNode;
}) => (
  <Page variant={PageVariant.Secondary} useBottomPadding={false}>
    <CalculatorKeyboardProvider>
      <KeyboardController
        renderKeyboardAccessoryView={() => <CalculatorAccessory />}
        renderActionView={button ? () => <View style={styles.action}>{button}</View> : undefined}
      >
        <View style={styles.content}>{children}</View>
      </KeyboardController>
    </CalculatorKeyboardProvider>
  </Page>
);

const styles = StyleSheet.create({
  content: { ...PAGE_COLUMN, gap: 12, padding: 16 },
  action: { ...PAGE_COLUMN, paddingHorizontal: 16 },
});
