import {
  type MaterialTopTabNavigationProp,
  useTabAnimation,
} from '@react-navigation/material-top-tabs';
import { type ParamListBase, useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';

/** Mends the end of a swipe between top tabs. Call it in every tab. */
export type UseSwipeEnd = () => void;

export const useSwipeEnd: UseSwipeEnd = () => {
  const navigation = useNavigation<MaterialTopTabNavigationProp<ParamListBase>>();
  const { position } = useTabAnimation();
  const isFocused = useIsFocused();

  useEffect(() => {
    if (!isFocused) return;
    let isReleased = false;

    // The pager selects the new tab only when its spring is at rest, a second after it looks so.
    const watching = position.addListener(({ value }) => {
      const { routes, index } = navigation.getState();
      const landing = routes.find((_, place) => place !== index && Math.abs(value - place) < 0.1);
      if (isReleased && landing) navigation.jumpTo(landing.name);
    });
    const stopListening = [
      navigation.addListener('swipeStart', () => {
        isReleased = false;
      }),
      navigation.addListener('swipeEnd', () => {
        isReleased = true;
        ignoreClick();
      }),
    ];
    return () => {
      position.removeListener(watching);
      for (const stop of stopListening) stop();
    };
  }, [isFocused, navigation, position]);
};

/** After a drag with the mouse, browsers click the button that moved along under it. */
function ignoreClick() {
  const stop = (event: Event) => event.stopPropagation();
  window.addEventListener('click', stop, true);
  setTimeout(() => window.removeEventListener('click', stop, true));
}
