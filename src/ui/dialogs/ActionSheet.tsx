import { Fragment, type ReactNode, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/localisation/useTranslation';
import { GenericSeparator } from '../rows/GenericSeparator';
import { PressableRow } from '../rows/PressableRow';
import { Text, type TextColor } from '../Text';
import {
  GenericBottomSheet,
  GenericBottomSheetContent,
  type GenericBottomSheetHandle,
} from './GenericBottomSheet';

export type ActionSheetContent = {
  /** Names the sheet for screen readers. */
  label: string;
  title?: string;
  message?: string;
  /** Shown above the options. */
  preview?: ReactNode;
  options: { text: string; isDestructive?: boolean; onPress: () => unknown }[];
  /** Called after the sheet has closed, whether or not an option was chosen. */
  onDismiss?: () => void;
};

/** A bottom sheet with options and a cancel button. Opens on mount. */
export function ActionSheet({
  label,
  title,
  message,
  preview,
  options,
  onDismiss,
}: ActionSheetContent) {
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const sheet = useRef<GenericBottomSheetHandle>(null);
  useEffect(() => sheet.current?.present(), []);

  const close = () => sheet.current?.close();
  return (
    <GenericBottomSheet
      ref={sheet}
      label={label}
      HeaderComponent={
        (title || message) && (
          <View style={styles.texts}>
            {title && (
              <Text weight="bold" centered role="heading">
                {title}
              </Text>
            )}
            {message && (
              <Text size={14} lineHeight={19} color="secondary" centered>
                {message}
              </Text>
            )}
          </View>
        )
      }
      enablePanDownToClose
      enableContentPanningGesture
      onDismiss={onDismiss}
    >
      <GenericBottomSheetContent style={{ paddingBottom: Math.max(bottom, 8) }}>
        {preview}
        {options.map(({ text, isDestructive, onPress }) => (
          <Fragment key={text}>
            <Option
              text={text}
              color={isDestructive ? 'error' : 'primary'}
              onPress={() => {
                onPress();
                close();
              }}
            />
            <GenericSeparator />
          </Fragment>
        ))}
        <Option text={t('general.cancel')} color="highlight" onPress={close} />
      </GenericBottomSheetContent>
    </GenericBottomSheet>
  );
}

function Option({ text, color, onPress }: { text: string; color: TextColor; onPress: () => void }) {
  return (
    <PressableRow onPress={onPress} style={styles.option}>
      <Text color={color} centered style={styles.optionText}>
        {text}
      </Text>
    </PressableRow>
  );
}

const styles = StyleSheet.create({
  texts: { gap: 4, paddingHorizontal: 24, paddingBottom: 12 },
  option: { minHeight: 54, paddingVertical: 12, paddingHorizontal: 12 },
  optionText: { flex: 1 },
});
