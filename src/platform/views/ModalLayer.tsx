import { Modal, Platform, StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import type { ModalLayerProps } from './ModalLayer.web';
import { WindowOverlay } from './WindowOverlay';

export function ModalLayer({ onClose, children }: ModalLayerProps) {
  if (Platform.OS === 'ios') {
    // Not a native Modal: while one is closing, iOS can't present anything, such as the share
    // sheet.
    return <WindowOverlay onEscape={onClose}>{children}</WindowOverlay>;
  }
  return (
    <Modal transparent statusBarTranslucent navigationBarTranslucent onRequestClose={onClose}>
      <GestureHandlerRootView style={styles.fill}>{children}</GestureHandlerRootView>
    </Modal>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
