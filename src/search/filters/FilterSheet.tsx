import { pick } from 'es-toolkit/object';
import { type ReactNode, type RefObject, useImperativeHandle, useRef } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { ListSearchListItemsFilterId } from '@/api/entities/enumerations';
import { useTranslation } from '@/localisation/useTranslation';
import { BottomSheetScrollView } from '@/platform/views/BottomSheet';
import { BottomBar } from '@/ui/BottomBar';
import { BUTTON_HEIGHT, Button, ButtonVariant } from '@/ui/Button';
import {
  GenericBottomSheet,
  type GenericBottomSheetHandle,
  GenericBottomSheetHeader,
} from '@/ui/dialogs/GenericBottomSheet';
import { Spinner } from '@/ui/Spinner';
import { TextLink } from '@/ui/TextLink';
import { useTheme } from '@/ui/theme/useTheme';
import { safeAreaBottomOffset } from '@/ui/window/safeAreaOffsets';
import { type Filters, NO_FILTERS, pickedCount } from '../form';
import { SEARCH_FILTERS } from './filterTable';

export type SearchFilterSheetHandle = { present: () => void; close: () => void };

export type FilterSheetProps = {
  ref: RefObject<SearchFilterSheetHandle | null>;
  filters: Filters;
  /** Called at every pick. */
  onChange: (changes: Partial<Filters>) => void;
  /** Called when the sheet has closed, by any means. */
  onSubmit: () => void;
};

type FrameProps = FilterSheetProps & {
  id: ListSearchListItemsFilterId;
  /** Shows a spinner in place of the reset link. */
  isLoading?: boolean;
  isSearchDisabled?: boolean;
  minHeight?: number;
  onPresent?: () => void;
  children: ReactNode;
};

/** The frame of every filter: a title with a reset link, scrolling content and a search button. */
export function FilterSheet({
  ref,
  id,
  filters,
  isLoading,
  isSearchDisabled,
  minHeight,
  onChange,
  onPresent,
  onSubmit,
  children,
}: FrameProps) {
  const { t } = useTranslation();
  const { background } = useTheme().colors.container.secondary;
  // Phones size the sheet by its scrolling content alone, so that has to leave room for the button.
  const paddingBottom = 16 + BUTTON_HEIGHT.medium + safeAreaBottomOffset(useSafeAreaInsets());
  const { title, track } = SEARCH_FILTERS[id];

  const sheet = useRef<GenericBottomSheetHandle>(null);

  function close() {
    Keyboard.dismiss();
    sheet.current?.close();
  }

  useImperativeHandle(ref, () => ({
    present() {
      sheet.current?.present();
      onPresent?.();
    },
    close,
  }));

  const reset = pickedCount(filters, track) > 0 && (
    <TextLink role="button" onPress={() => onChange(pick(NO_FILTERS, track))}>
      {t('search.sheets.reset')}
    </TextLink>
  );

  return (
    <GenericBottomSheet
      ref={sheet}
      label={t(title)}
      enablePanDownToClose
      onDismiss={onSubmit}
      HeaderComponent={
        <GenericBottomSheetHeader BottomSheetHeaderRightComponent={isLoading ? <Spinner /> : reset}>
          {t(title)}
        </GenericBottomSheetHeader>
      }
    >
      <View style={styles.content}>
        <BottomSheetScrollView
          bounces={false}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={{ minHeight, paddingBottom }}
        >
          {children}
        </BottomSheetScrollView>
        <View style={[styles.floating, { backgroundColor: background }]}>
          <BottomBar>
            <Button variant={ButtonVariant.Secondary} disabled={isSearchDisabled} onPress={close}>
              {t('search.sheets.search')}
            </Button>
          </BottomBar>
        </View>
      </View>
    </GenericBottomSheet>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, flexShrink: 1 },
  floating: { position: 'absolute', bottom: 0, width: '100%' },
});
