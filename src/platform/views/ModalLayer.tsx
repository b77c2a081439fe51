import { Modal, Platform, StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import type { ModalLayerProps } from './ModalLayer.web';
import { TopLayer } from './TopLayer';

export function ModalLayer({ label, isLeaving = false, onClose, children }: ModalLayerProps) {
  if (Platform.OS === 'ios') {
    // Not a native Modal: while one is closing, iOS can't present anything, such as the share
    // sheet.
    return (
      <TopLayer content={label}>
        <View
          aria-modal={!isLeaving}
          aria-label={label}
          pointerEvents={isLeaving ? 'none' : 'auto'}
          onAccessibilityEscape={onClose}
          style={styles.fill}
        >
          {children}
        </View>
      </TopLayer>
    );
  }
  return (
    <Modal transparent statusBarTranslucent navigationBarTranslucent onRequestClose={onClose}>
      <GestureHandlerRootView style={styles.fill}>{children}</GestureHandlerRootView>
    </Modal>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
