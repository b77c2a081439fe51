import { Platform, StyleSheet, View } from 'react-native';
import type { TopLayerProps } from './TopLayer.web';
import { WindowOverlay } from './WindowOverlay';

export function TopLayer({ children }: TopLayerProps) {
  if (Platform.OS === 'ios') return <WindowOverlay>{children}</WindowOverlay>;
  return (
    <View pointerEvents="box-none" style={styles.layer}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 9999 },
});
