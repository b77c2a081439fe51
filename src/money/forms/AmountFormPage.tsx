import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { PAGE_COLUMN, Page, PageVariant } from '@/ui/Page';
import { CalculatorAccessory } from '../keyboard/CalculatorAccessory';
import { CalculatorKeyboardProvider } from '../keyboard/CalculatorKeyboardProvider';
import { KeyboardController } from '../keyboard/KeyboardController';

type AmountFormPageProps = { isBusy: boolean; buttons: ReactNode; children: ReactNode };

/** A page with the calculator keyboard, and buttons pinned at its bottom. */
export const AmountFormPage = ({ isBusy, buttons, children }: AmountFormPageProps) => (
  <Page variant={PageVariant.Secondary} useBottomPadding={false}>
    <CalculatorKeyboardProvider>
      <KeyboardController
        renderKeyboardAccessoryView={() => <CalculatorAccessory />}
        renderActionView={buttons ? () => <View style={styles.buttons}>{buttons}</View> : undefined}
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
