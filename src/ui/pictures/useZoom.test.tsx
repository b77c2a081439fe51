import { act, render, screen } from '@testing-library/react-native';
import {
  type ComposedGesture,
  GestureDetector,
  type GestureType,
  State,
} from 'react-native-gesture-handler';
import { fireGestureHandler } from 'react-native-gesture-handler/jest-utils';
import Animated, { getAnimatedStyle } from 'react-native-reanimated';
import { useZoom } from './useZoom';

jest.useFakeTimers();

const onDragAway = jest.fn();
let gesture: ComposedGesture;

function Picture() {
  const zoom = useZoom({
    picture: { width: 390, height: 390 },
    window: { width: 390, height: 844 },
    maxZoom: 2,
    onDragAway,
  });
  gesture = zoom.gesture;
  return (
    <GestureDetector gesture={gesture}>
      <Animated.View testID="picture" style={zoom.zoomStyle} />
    </GestureDetector>
  );
}

/** Fires a gesture and advances the timers until the animations have ended. */
function make(gestureIndex: number, start: object, end: object) {
  act(() => {
    fireGestureHandler(gesture.toGestureArray()[gestureIndex] as GestureType, [
      { state: State.BEGAN, ...start },
      { state: State.ACTIVE, ...start },
      end,
      { state: State.END, ...end },
    ]);
    jest.advanceTimersByTime(2000);
  });
}
const drag = (translationX: number, translationY: number) =>
  make(0, { translationX: 0, translationY: 0 }, { translationX, translationY });
const pinch = (scale: number) => make(1, { scale: 1 }, { scale });

/** The picture's current transform: [x, y, zoom]. */
function place() {
  const { transform } = getAnimatedStyle(screen.getByTestId('picture'));
  return (transform as unknown as Record<string, number>[]).flatMap(Object.values);
}

test('zoom and pan are clamped, and dragging a zoomed picture does not dismiss it', () => {
  render(<Picture />);
  pinch(3);
  expect(place()).toEqual([0, 0, 2]);
  drag(300, 300);
  expect(place()).toEqual([195, 0, 2]);
  pinch(0.2);
  expect(place()).toEqual([0, 0, 1]);
  expect(onDragAway).not.toHaveBeenCalled();
});

test.each([
  ['within a quarter of the free height snaps back', 113, 0],
  ['beyond a quarter of the free height calls onDragAway', 114, 1],
])('a drag that ends %s', (_, distance, times) => {
  render(<Picture />);
  drag(0, distance);
  expect(place()).toEqual([0, 0, 1]);
  expect(onDragAway).toHaveBeenCalledTimes(times);
});
