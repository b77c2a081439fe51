import { type ReactNode, useRef, useState } from 'react';
import ReanimatedSwipeable, {
  type SwipeableMethods,
} from 'react-native-gesture-handler/ReanimatedSwipeable';
import type { SharedValue } from 'react-native-reanimated';
import { useSwipeGroup } from './SwipeGroup';

/** A critically damped spring, so the row doesn't bounce. */
const SNAP = { mass: 1, stiffness: 400, damping: 40 };

type Swipe = {
  /** The row's horizontal drag offset; negative to the left. */
  translation: SharedValue<number>;
  isOpen: boolean;
  wasSwiped: boolean;
};

type SwipeRowProps = { renderActions: (swipe: Swipe) => ReactNode; children: ReactNode };

/** A row that reveals its actions when swiped to the left. The list needs a `SwipeGroup`. */
export function SwipeRow({ renderActions, children }: SwipeRowProps) {
  const rows = useSwipeGroup();
  const row = useRef<SwipeableMethods>(null);
  const [isOpen, setIsOpen] = useState(false);
  const [wasSwiped, setWasSwiped] = useState(false);

  return (
    <ReanimatedSwipeable
      ref={row}
      rightThreshold={0}
      overshootFriction={1.2}
      animationOptions={SNAP}
      enableTrackpadTwoFingerGesture
      // In either direction: a drag that starts to the right can end on the left.
      onSwipeableOpenStartDrag={() => {
        rows.startSwipe();
        setWasSwiped(true);
      }}
      onSwipeableWillOpen={() => {
        rows.endSwipe();
        // A quick flick can open the row without reporting a drag.
        setWasSwiped(true);
        setIsOpen(true);
        if (row.current) rows.open(row.current);
      }}
      onSwipeableWillClose={() => {
        rows.endSwipe();
        setIsOpen(false);
      }}
      renderRightActions={(_progress, translation) =>
        renderActions({ translation, isOpen, wasSwiped })
      }
    >
      {children}
    </ReanimatedSwipeable>
  );
}
