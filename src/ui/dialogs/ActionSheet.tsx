import { Fragment, type ReactNode, useEffect, useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/localisation/useTranslation';
import { GenericSeparator } from '../rows/GenericSeparator';
import { QuicksandBold, QuicksandMedium } from '../Text';
import { useTheme } from '../theme/useTheme';
import {
  GenericBottomSheet,
  GenericBottomSheetContent,
  type GenericBottomSheetHandle,
} from './GenericBottomSheet';

export type ActionSheetContent = {
  title?: string;
  message?: string;
  /** Shown above the options. */
  preview?: ReactNode;
  options: { text: string; isDestructive?: boolean; onPress: () => unknown }[];
};

type ActionSheetProps = ActionSheetContent & {
  /** Called after the sheet has closed, whether or not an option was chosen. */
  onDismiss: () => void;
};

/** A bottom sheet with options and a cancel button. Opens on mount. */
export function ActionSheet({ title, message, preview, options, onDismiss }: ActionSheetProps) {
  const { label } = useTheme().colors;
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const sheet = useRef<GenericBottomSheetHandle>(null);
  useEffect(() => sheet.current?.present(), []);

  const close = () => sheet.current?.close();
  return (
    <GenericBottomSheet
      ref={sheet}
      HeaderComponent={
        (title || message) && (
          <View style={styles.texts}>
            {title && (
              <QuicksandBold
                role="heading"
                style={[styles.title, { color: label.primary.foreground }]}
              >
                {title}
              </QuicksandBold>
            )}
            {message && (
              <QuicksandMedium style={[styles.message, { color: label.secondary.foreground }]}>
                {message}
              </QuicksandMedium>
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
              color={(isDestructive ? label.error : label.primary).foreground}
              onPress={() => {
                close();
                onPress();
              }}
            />
            <GenericSeparator />
          </Fragment>
        ))}
        <Option text={t('general.cancel')} color={label.highlight.foreground} onPress={close} />
      </GenericBottomSheetContent>
    </GenericBottomSheet>
  );
}

function Option({ text, color, onPress }: { text: string; color: string; onPress: () => void }) {
  const { item } = useTheme().colors.list;
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({ pressed }) => [
        styles.option,
        pressed && { backgroundColor: item.pressed.background },
      ]}
    >
      <QuicksandMedium style={[styles.optionText, { color }]}>{text}</QuicksandMedium>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  texts: { gap: 4, paddingHorizontal: 24, paddingBottom: 12 },
  title: { fontSize: 16, textAlign: 'center' },
  message: { fontSize: 14, lineHeight: 19, textAlign: 'center' },
  option: { minHeight: 54, alignItems: 'center', justifyContent: 'center', padding: 12 },
  optionText: { fontSize: 16, textAlign: 'center' },
});
