/*
 * Shows SelectDate on a card in a modal layer, over a dark backdrop that closes the dialog when
 * pressed. A chosen date goes to the caller first, and then the dialog may ask to be closed. The
 * caller owns the open state: onClose has to unmount the dialog, since nothing here hides it.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { ModalLayer } from '@/platform/views/ModalLayer';
import { SystemCalendar } from '@/platform/views/SystemCalendar';
import { useTheme } from '../theme/useTheme';
import type { CalendarProps } from './MonthCalendar';
import { SelectDate } from './SelectDate';

type DateDialogProps = CalendarProps & { label: string; onClose: () => void };

/** A calendar in the middle of the screen. Closing it selects nothing. */
export function DateDialog({ label, onDateSelect, onClose, ...calendar }: DateDialogProps) {
  const { t } = useTranslation();
  const { background } = useTheme().colors.container.secondary;

  // With a system calendar this can run several times before the dialog closes, so onDateSelect
  // must cope with dates that are only passed through.
  function select(date: string) {
    onDateSelect(date);
    // The system's calendar also reports a date when its month or year wheel is turned.
    if (!SystemCalendar) onClose();
  }

  // The backdrop is a sibling before the card, not its parent, so a press on an empty part of the
  // card does not close the dialog.
  return (
    <ModalLayer label={label} onClose={onClose}>
      <View style={styles.centre}>
        <Pressable
          role="button"
          aria-label={t('general.close')}
          onPress={onClose}
          style={styles.backdrop}
        />
        <View style={[styles.card, { backgroundColor: background }]}>
          <SelectDate {...calendar} onDateSelect={select} />
        </View>
      </View>
    </ModalLayer>
  );
}

const styles = StyleSheet.create({
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 8 },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  card: { width: '100%', maxWidth: 360, paddingVertical: 8, borderRadius: 16 },
});
