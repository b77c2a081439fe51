import { Platform, StyleSheet, View } from 'react-native';

// Android before version 10 ignores the blend mode and would draw a plain gray shape.
const CAN_BLEND = Platform.OS !== 'android' || Platform.Version >= 29;

/** Greys the picture below it. iOS has no grayscale filter; blending works on all platforms. */
export const GrayscaleOverlay = () => CAN_BLEND && <View style={styles.overlay} />;

const styles = StyleSheet.create({
  overlay: { ...StyleSheet.absoluteFill, backgroundColor: 'gray', mixBlendMode: 'saturation' },
});
