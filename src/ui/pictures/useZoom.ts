import { Gesture } from 'react-native-gesture-handler';
import { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

type Size = { width: number; height: number };

type ZoomOptions = {
  /** The size of the unzoomed picture, which is centred in the window. */
  picture: Size;
  window: Size;
  maxZoom: number;
  onDragAway: () => void;
};

/** Touch and mouse gestures to zoom a picture, pan it and drag it to dismiss. */
export function useZoom({ picture, window, maxZoom, onDragAway }: ZoomOptions) {
  const zoom = useSharedValue(1);
  const zoomBefore = useSharedValue(1);
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  /** The opacity of the backdrop and close button, which fade during a drag to dismiss. */
  const surroundings = useSharedValue(1);

  const farEnough = Math.max((window.height - picture.height) / 4, 80);

  /** Springs zoom and position back within their limits when a gesture ends. */
  function settle(newZoom: number, newX?: number, newY?: number) {
    'worklet';
    const restingZoom = clamp(newZoom, 1, maxZoom);
    const reachX = (picture.width * (restingZoom - 1)) / 2;
    const reachY = Math.max((picture.height * restingZoom - window.height) / 2, 0);
    zoom.set(withSpring(restingZoom));
    x.set(withSpring(clamp(newX ?? x.get(), -reachX, reachX)));
    y.set(withSpring(clamp(newY ?? y.get(), -reachY, reachY)));
  }

  const pan = Gesture.Pan()
    .averageTouches(true)
    .onChange(({ changeX, changeY }) => {
      x.set(x.get() + changeX);
      y.set(y.get() + changeY);
      if (zoom.get() === 1) surroundings.set(1 - Math.abs(y.get()) / (2 * farEnough));
    })
    .onEnd(() => {
      if (zoom.get() === 1 && surroundings.get() <= 0.5) scheduleOnRN(onDragAway);
      else surroundings.set(1);
      settle(zoom.get());
    });

  const pinch = Gesture.Pinch()
    .onStart(() => zoomBefore.set(zoom.get()))
    .onUpdate(({ scale }) => zoom.set(clamp(zoomBefore.get() * scale, 0.5, maxZoom * 1.25)))
    .onEnd(() => settle(zoom.get()));

  // Double tap is the only way to zoom with a mouse. The tapped point stays in place.
  const doubleTap = Gesture.Tap()
    .numberOfTaps(2)
    .maxDistance(10)
    .onEnd((tap) => {
      if (zoom.get() !== 1) return settle(1);
      const growth = maxZoom - 1;
      settle(maxZoom, (picture.width / 2 - tap.x) * growth, (picture.height / 2 - tap.y) * growth);
    });

  const zoomStyle = useAnimatedStyle(() => ({
    transform: [{ translateX: x.get() }, { translateY: y.get() }, { scale: zoom.get() }],
  }));

  return {
    gesture: Gesture.Simultaneous(pan, pinch, doubleTap),
    zoomStyle,
    surroundings,
    unzoom: () => settle(1),
  };
}

function clamp(value: number, least: number, most: number) {
  'worklet';
  return Math.min(Math.max(value, least), most);
}
