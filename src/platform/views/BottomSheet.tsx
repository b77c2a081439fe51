import {
  BottomSheetBackdrop,
  type BottomSheetBackgroundProps,
  BottomSheetModal,
  BottomSheetModalProvider,
  BottomSheetScrollView as ScrollView,
  BottomSheetTextInput as TextInput,
} from '@gorhom/bottom-sheet';
import { NavigationContext } from '@react-navigation/native';
import {
  createContext,
  createRef,
  type PropsWithChildren,
  use,
  useEffect,
  useImperativeHandle,
  useState,
} from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { useBackButton } from '../input/useBackButton';
import type {
  BottomSheetComponent,
  BottomSheetHostComponent,
  BottomSheetScrollViewComponent,
  BottomSheetTextInputComponent,
} from './BottomSheet.web';
import { WindowOverlay } from './WindowOverlay';

export { BottomSheetView } from '@gorhom/bottom-sheet';

export const BottomSheetScrollView = ScrollView as BottomSheetScrollViewComponent;
export const BottomSheetTextInput = TextInput as BottomSheetTextInputComponent;

const CoverContext = createContext<(isCovered: boolean) => void>(() => {});

/** Must wrap all screens that show bottom sheets. */
export const BottomSheetHost: BottomSheetHostComponent = ({ children }) => {
  const [isCovered, setIsCovered] = useState(false);
  return (
    <BottomSheetModalProvider>
      <CoverContext value={setIsCovered}>
        {/* If this view were flattened, toggling aria-hidden would re-attach every screen. */}
        <View collapsable={false} aria-hidden={isCovered} style={styles.fill}>
          {children}
        </View>
      </CoverContext>
    </BottomSheetModalProvider>
  );
};

export const BottomSheet: BottomSheetComponent = ({
  ref,
  header,
  backgroundColor,
  maxHeight,
  enableBackdropGesture,
  children,
  ...props
}) => {
  const [{ sheet, close, Overlay }] = useState(makeSheet);
  const [isOpen, setIsOpen] = useState(false);
  const cover = use(CoverContext);
  // The sheet is rendered at `BottomSheetHost`, outside the screen and its contexts.
  const navigation = use(NavigationContext);

  useImperativeHandle(ref, () => ({ present: () => sheet.current?.present(), close }));
  useBackButton(close, isOpen);
  useEffect(() => {
    if (!isOpen) return;
    cover(true);
    return () => cover(false);
  }, [isOpen, cover]);

  return (
    <BottomSheetModal
      ref={sheet}
      accessible={false}
      maxDynamicContentSize={maxHeight}
      keyboardBlurBehavior="restore"
      backgroundComponent={Background}
      backgroundStyle={{ backgroundColor }}
      containerComponent={Platform.OS === 'ios' ? Overlay : undefined}
      handleComponent={() => <NavigationContext value={navigation}>{header}</NavigationContext>}
      backdropComponent={(backdrop) => (
        <BottomSheetBackdrop
          {...backdrop}
          accessible={false}
          appearsOnIndex={0}
          disappearsOnIndex={-1}
          pressBehavior={enableBackdropGesture ? 'close' : 'none'}
        />
      )}
      onChange={(index) => setIsOpen(index >= 0)}
      {...props}
    >
      <NavigationContext value={navigation}>{children}</NavigationContext>
    </BottomSheetModal>
  );
};

// Screen readers would read the library's own background as "Bottom Sheet", in every language.
const Background = ({ style }: BottomSheetBackgroundProps) => (
  <View pointerEvents="none" style={[styles.background, style]} />
);

/** Called once for each sheet: a new `Overlay` would mount the open sheet again. */
function makeSheet() {
  const sheet = createRef<BottomSheetModal>();
  const close = () => sheet.current?.forceClose();
  return {
    sheet,
    close,
    // biome-ignore lint/correctness/noComponentHookFactories: the library passes it no props
    Overlay: ({ children }: PropsWithChildren) => (
      <WindowOverlay onEscape={close}>{children}</WindowOverlay>
    ),
  };
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  background: { borderRadius: 15 },
});
