import { clamp } from 'es-toolkit/math';
import { CameraView } from 'expo-camera';
import { useEffect, useEffectEvent, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { loadQRReader } from './qrReader';

export type QRCameraProps = {
  isActive: boolean;
  onReady: () => void;
  /** There is no camera, or it doesn't start. */
  onError: () => void;
  /** Called again and again while a code is in view. */
  onScanned: (code: string) => void;
};

/** A share of the camera's maximum zoom, which is far more than a code needs. */
const MAX_ZOOM = 0.4;

/** The back camera, which reads QR codes and fills its parent. It needs the camera permission. */
export function QRCamera({ isActive, onReady, onError, onScanned }: QRCameraProps) {
  const [hasReader, setHasReader] = useState(false);
  const [zoom, setZoom] = useState(0);

  const fail = useEffectEvent(onError);
  useEffect(() => {
    loadQRReader().then(
      () => setHasReader(true),
      () => fail(),
    );
  }, []);

  const pinch = Gesture.Pinch()
    .runOnJS(true)
    .onChange(({ scaleChange }) =>
      setZoom((before) => clamp(before + Math.log(scaleChange) / 4, 0, MAX_ZOOM)),
    );

  // Only iOS can pause a camera. Elsewhere it runs as long as it is mounted.
  if (!hasReader || (!isActive && Platform.OS !== 'ios')) return null;
  return (
    <GestureDetector gesture={pinch}>
      <View collapsable={false} style={StyleSheet.absoluteFill}>
        <CameraView
          facing="back"
          active={isActive}
          zoom={zoom}
          barcodeScannerSettings={{ barcodeTypes: ['qr'] }}
          onCameraReady={onReady}
          onMountError={onError}
          onBarcodeScanned={({ data }) => onScanned(data)}
          style={StyleSheet.absoluteFill}
        />
      </View>
    </GestureDetector>
  );
}
