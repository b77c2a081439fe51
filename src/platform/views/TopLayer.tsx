import { Platform, StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { FullWindowOverlay } from 'react-native-screens';
import type { TopLayerProps } from './TopLayer.web';

export function TopLayer({ children }: TopLayerProps) {
  if (Platform.OS !== 'ios') {
    return (
      <View pointerEvents="box-none" style={styles.layer}>
        {children}
      </View>
    );
  }
  // iOS shows modal screens above the app's root view; FullWindowOverlay is above them too.
  return (
    <FullWindowOverlay unstable_accessibilityContainerViewIsModal={false}>
      <GestureHandlerRootView pointerEvents="box-none" style={styles.layer}>
        {children}
      </GestureHandlerRootView>
    </FullWindowOverlay>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 9999 },
});
