import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { pickCsvFile } from '@/platform/storage/csvPicker';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { Spinner } from '@/ui/Spinner';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

/** The button that lets the user choose a CSV file. */
export function DocumentPicker({ onPress }: { onPress: (fileName: string, text: string) => void }) {
  const { t } = useTranslation();
  const borderColor = useTheme().colors.label.link.foreground;
  const [isPicking, setIsPicking] = useState(false);
  const label = t('signed_in.list.import.choose_file');

  async function pick() {
    setIsPicking(true);
    const file = await pickCsvFile().catch(reportUnexpected);
    if (file) onPress(file.name, file.text);
    setIsPicking(false);
  }

  return (
    <PressableOpacity
      aria-label={label}
      aria-busy={isPicking}
      disabled={isPicking}
      onPress={pick}
      style={[styles.button, { borderColor }]}
    >
      {isPicking ? (
        <Spinner />
      ) : (
        <Text weight="bold" color="link">
          {label}
        </Text>
      )}
    </PressableOpacity>
  );
}

const styles = StyleSheet.create({
  button: {
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderStyle: 'dashed',
    borderRadius: 10,
  },
});
