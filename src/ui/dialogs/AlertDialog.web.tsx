import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  type AlertButton,
  closeOpenAlert,
  type PlatformAlert,
  useOpenAlert,
} from '@/platform/views/alert.web';
import { BACKDROP, ModalLayer } from '@/platform/views/ModalLayer.web';
import { Button, ButtonSize, ButtonVariant } from '../Button';
import { Text } from '../Text';
import { useTheme } from '../theme/useTheme';

const VARIANTS = {
  cancel: ButtonVariant.GenericBlue,
  default: ButtonVariant.Secondary,
  destructive: ButtonVariant.Destructive,
};

/** Renders the queued alerts in the browser, one at a time. */
export function AlertDialog() {
  const alert = useOpenAlert();
  return alert ? <OpenAlert key={alert.id} alert={alert} /> : null;
}

function OpenAlert({ alert }: { alert: PlatformAlert }) {
  const { colors } = useTheme();
  const id = useId();

  function leave(action?: () => void) {
    closeOpenAlert();
    // Deferred: closing the alert restores the focus first, and the action may then move it.
    if (action) queueMicrotask(action);
  }

  const isNotice = alert.buttons.length === 1;
  return (
    <ModalLayer
      role="alertdialog"
      labelledBy={`${id}title`}
      describedBy={`${id}message`}
      onClose={() => alert.onDismiss && leave(alert.onDismiss)}
    >
      <View style={styles.backdrop}>
        <View style={[styles.card, { backgroundColor: colors.container.secondary.background }]}>
          <Text weight="bold" size={18} centered id={`${id}title`}>
            {alert.title}
          </Text>
          <Text size={15} lineHeight={21} centered id={`${id}message`}>
            {alert.message}
          </Text>
          <View style={styles.buttons}>
            {alert.buttons.toSorted(cancelFirst).map((button) => (
              <Button
                key={button.text}
                variant={isNotice ? ButtonVariant.Secondary : VARIANTS[button.style]}
                size={ButtonSize.Small}
                onPress={() => leave(button.onPress)}
                style={styles.button}
              >
                {button.text}
              </Button>
            ))}
          </View>
        </View>
      </View>
    </ModalLayer>
  );
}

// In the browser, the cancel button is first in a row and last in a stack.
const cancelFirst = (a: AlertButton, b: AlertButton) =>
  Number(b.style === 'cancel') - Number(a.style === 'cancel');

const styles = StyleSheet.create({
  backdrop: { ...BACKDROP, padding: 24 },
  card: { width: '100%', maxWidth: 320, gap: 8, margin: 'auto', padding: 20, borderRadius: 14 },
  // The buttons are stacked when a label needs more than half of the row.
  buttons: { flexDirection: 'row', flexWrap: 'wrap-reverse', gap: 12, marginTop: 12 },
  button: { flexGrow: 1, minWidth: '47%', maxWidth: '100%' },
});
