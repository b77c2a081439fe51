/*
 * Follows the software keyboard through React Native's events, keeping its height as the only
 * state and telling the optional listeners of each event.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { Keyboard, Platform } from 'react-native';

// Only iOS emits events before the keyboard moves.
const [SHOW, HIDE] =
  Platform.OS === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const);

type Listeners = { onKeyboardShow?: () => void; onKeyboardHide?: () => void };

/** Whether the software keyboard is visible, and its height. */
export function useKeyboard({ onKeyboardShow, onKeyboardHide }: Listeners = {}) {
  // Undefined means hidden, so visibility needs no state of its own.
  const [height, setHeight] = useState<number>();
  // Effect events call the listeners of the latest render, so the subscriptions below can stay in
  // place when a caller passes new functions.
  const handleShow = useEffectEvent(() => onKeyboardShow?.());
  const handleHide = useEffectEvent(() => onKeyboardHide?.());

  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener(SHOW, ({ endCoordinates }) => {
        setHeight(endCoordinates.height);
        handleShow();
      }),
      Keyboard.addListener(HIDE, () => {
        setHeight(undefined);
        handleHide();
      }),
    ];
    // Without this, the handlers would stay registered after the component unmounts.
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, []);

  return { visible: height !== undefined, height: height ?? 0 };
}
