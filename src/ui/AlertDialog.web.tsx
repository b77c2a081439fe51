import { type CSSProperties, useEffect, useId, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  type AlertButton,
  closeOpenAlert,
  type PlatformAlert,
  useOpenAlert,
} from '@/platform/alert.web';
import { Button, ButtonSize, ButtonVariant } from './Button';
import { QuicksandBold, QuicksandMedium } from './Text';
import { useTheme } from './theme/useTheme';

const VARIANTS = {
  cancel: ButtonVariant.GenericBlue,
  default: ButtonVariant.Secondary,
  destructive: ButtonVariant.Destructive,
};

/** Draws the alerts of the browser, one at a time. */
export function AlertDialog() {
  const alert = useOpenAlert();
  return alert ? <OpenAlert key={alert.id} alert={alert} /> : null;
}

function OpenAlert({ alert }: { alert: PlatformAlert }) {
  const { colors } = useTheme();
  const id = useId();
  const dialog = useRef<HTMLDialogElement>(null);
  useEffect(() => dialog.current?.showModal(), []);

  function leave(action?: () => void) {
    // Closing gives the focus back to where it was.
    dialog.current?.close();
    closeOpenAlert();
    action?.();
  }

  // Escape closes a dialog whether we like it or not.
  const handleClose = () =>
    alert.onDismiss ? leave(alert.onDismiss) : dialog.current?.showModal();

  const text = { color: colors.label.primary.foreground };
  const isNotice = alert.buttons.length === 1;
  return (
    <dialog
      ref={dialog}
      role="alertdialog"
      aria-labelledby={`${id}title`}
      aria-describedby={`${id}message`}
      onClose={handleClose}
      style={BACKDROP}
    >
      <View style={[styles.card, { backgroundColor: colors.container.secondary.background }]}>
        <QuicksandBold id={`${id}title`} style={[styles.title, text]}>
          {alert.title}
        </QuicksandBold>
        <QuicksandMedium id={`${id}message`} style={[styles.message, text]}>
          {alert.message}
        </QuicksandMedium>
        <View style={styles.buttons}>
          {alert.buttons.toSorted(cancelFirst).map((button) => (
            <Button
              key={button.style}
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
    </dialog>
  );
}

// The platform decides on the order: on this one the way out comes first.
const cancelFirst = (a: AlertButton, b: AlertButton) =>
  Number(b.style === 'cancel') - Number(a.style === 'cancel');

const BACKDROP: CSSProperties = {
  position: 'fixed',
  inset: 0,
  boxSizing: 'border-box',
  width: '100%',
  height: '100%',
  maxWidth: 'none',
  maxHeight: 'none',
  display: 'flex',
  padding: 24,
  border: 0,
  background: 'rgba(0, 0, 0, 0.5)',
};

const styles = StyleSheet.create({
  card: { width: '100%', maxWidth: 320, gap: 8, margin: 'auto', padding: 20, borderRadius: 14 },
  title: { fontSize: 18, textAlign: 'center' },
  message: { fontSize: 15, lineHeight: 21, textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: 12, marginTop: 12 },
  button: { flex: 1 },
});
