import {
  BottomSheetBackdrop,
  BottomSheetModal,
  BottomSheetModalProvider,
  BottomSheetScrollView as ScrollView,
  BottomSheetTextInput as TextInput,
} from '@gorhom/bottom-sheet';
import { NavigationContext } from '@react-navigation/native';
import {
  createContext,
  type ReactNode,
  use,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { FullWindowOverlay } from 'react-native-screens';
import { useBackButton } from '../input/useBackButton';
import type {
  BottomSheetComponent,
  BottomSheetHostComponent,
  BottomSheetScrollViewComponent,
  BottomSheetTextInputComponent,
} from './BottomSheet.web';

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
  const sheet = useRef<BottomSheetModal>(null);
  const [isOpen, setIsOpen] = useState(false);
  const cover = use(CoverContext);
  // The sheet is rendered at `BottomSheetHost`, outside the screen and its contexts.
  const navigation = use(NavigationContext);

  const close = () => sheet.current?.forceClose();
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

// iOS shows modal screens above the app's root view; FullWindowOverlay puts the sheet above them.
const Overlay = ({ children }: { children?: ReactNode }) => (
  <FullWindowOverlay>
    <GestureHandlerRootView style={styles.fill}>{children}</GestureHandlerRootView>
  </FullWindowOverlay>
);

const styles = StyleSheet.create({ fill: { flex: 1 } });
