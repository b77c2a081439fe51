import { useImperativeHandle, useState } from 'react';
import { ScrollView, TextInput, View } from 'react-native';
import type {
  BottomSheetComponent,
  BottomSheetHostComponent,
  BottomSheetScrollViewComponent,
  BottomSheetTextInputComponent,
  BottomSheetViewComponent,
} from '../BottomSheet.web';

export const BottomSheetHost: BottomSheetHostComponent = ({ children }) => children;
export const BottomSheetView: BottomSheetViewComponent = View;
export const BottomSheetScrollView: BottomSheetScrollViewComponent = ScrollView;
export const BottomSheetTextInput: BottomSheetTextInputComponent = TextInput;

/** Opens and closes immediately, without animation. */
export const BottomSheet: BottomSheetComponent = ({ ref, header, onDismiss, children }) => {
  const [isOpen, setIsOpen] = useState(false);
  function close() {
    if (!isOpen) return;
    setIsOpen(false);
    onDismiss?.();
  }
  useImperativeHandle(ref, () => ({ present: () => setIsOpen(true), close }));

  if (!isOpen) return null;
  return (
    <>
      {header}
      {children}
    </>
  );
};
