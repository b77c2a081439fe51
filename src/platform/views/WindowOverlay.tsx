import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { FullWindowOverlay } from 'react-native-screens';

type WindowOverlayProps = {
  /** Called on VoiceOver's escape gesture. With it, the overlay hides the screens from VoiceOver. */
  onEscape?: () => void;
  children?: ReactNode;
};

/** iOS only: above everything, also above modal screens, which iOS shows above the root view. */
export const WindowOverlay = ({ onEscape, children }: WindowOverlayProps) => (
  <FullWindowOverlay unstable_accessibilityContainerViewIsModal={Boolean(onEscape)}>
    <GestureHandlerRootView
      // If this view were flattened, it would get no escape gesture.
      collapsable={false}
      pointerEvents={onEscape ? 'auto' : 'box-none'}
      onAccessibilityEscape={onEscape}
      style={styles.fill}
    >
      {children}
    </GestureHandlerRootView>
  </FullWindowOverlay>
);

const styles = StyleSheet.create({ fill: { flex: 1 } });
