import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CalculatorAccessory } from '@/money/keyboard/CalculatorAccessory';
import { CalculatorKeyboardProvider } from '@/money/keyboard/CalculatorKeyboardProvider';
import { KeyboardController } from '@/money/keyboard/KeyboardController';
import { PAGE_COLUMN, Page, PageVariant } from '@/ui/Page';

type PaymentFormPageProps = { isBusy: boolean; buttons: ReactNode; children: ReactNode };

/** A page with the calculator keyboard, and buttons pinned at its bottom. */
export const PaymentFormPage = ({ isBusy, buttons, children }: PaymentFormPageProps) => (
  <Page variant={PageVariant.Secondary} useBottomPadding={false}>
    <CalculatorKeyboardProvider>
      <KeyboardController
        renderKeyboardAccessoryView={() => <CalculatorAccessory />}
        renderActionView={() => <View style={styles.buttons}>{buttons}</View>}
      >
        <View style={[styles.fields, isBusy && styles.busy]}>{children}</View>
      </KeyboardController>
    </CalculatorKeyboardProvider>
  </Page>
);

const styles = StyleSheet.create({
  fields: { ...PAGE_COLUMN, gap: 12, padding: 16 },
  // What is changed during a submit would not be sent.
  busy: { pointerEvents: 'none' },
  buttons: { ...PAGE_COLUMN, gap: 8, paddingHorizontal: 16 },
});
