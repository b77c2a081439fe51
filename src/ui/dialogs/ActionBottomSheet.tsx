import type { ReactNode, Ref } from 'react';
import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { safeAreaBottomOffset } from '../window/safeAreaOffsets';
import {
  GenericBottomSheet,
  GenericBottomSheetContent,
  type GenericBottomSheetHandle,
} from './GenericBottomSheet';

type ActionBottomSheetProps = {
  ref?: Ref<GenericBottomSheetHandle>;
  /** Names the sheet for screen readers. */
  label: string;
  /** Whether dragging closes the sheet. A backdrop press closes it unless this is `false`. */
  hasGesturesEnabled?: boolean;
  onDismiss?: () => void;
  children: ReactNode;
};

export function ActionBottomSheet({
  ref,
  label,
  hasGesturesEnabled,
  onDismiss,
  children,
}: ActionBottomSheetProps) {
  const paddingBottom = safeAreaBottomOffset(useSafeAreaInsets());
  return (
    <GenericBottomSheet
      ref={ref}
      label={label}
      onDismiss={onDismiss}
      enablePanDownToClose={hasGesturesEnabled}
      enableContentPanningGesture={hasGesturesEnabled}
      enableHandlePanningGesture={hasGesturesEnabled}
      enableBackdropGesture={hasGesturesEnabled}
    >
      <GenericBottomSheetContent style={[styles.content, { paddingBottom }]}>
        {children}
      </GenericBottomSheetContent>
    </GenericBottomSheet>
  );
}

const styles = StyleSheet.create({
  content: { width: '100%', alignItems: 'center', justifyContent: 'center' },
});
