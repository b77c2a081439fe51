import { NavigationRouteContext } from '@react-navigation/native';
import { use, useEffect } from 'react';

type Screen = { key?: string; state?: { routes: Screen[] } };

/** The screen of each text field that exists. Covered screens keep theirs. */
const places = new Set<{ screen: string }>();

/** Makes the screen of a text field count as a form. */
export function useFormScreen() {
  const screen = use(NavigationRouteContext)?.key;
  useEffect(() => {
    if (!screen) return;
    const place = { screen };
    places.add(place);
    return () => {
      places.delete(place);
    };
  }, [screen]);
}

/** Whether there is a form among these screens or inside them. Closing it would lose what was typed. */
export function includeForm(screens: Screen[]): boolean {
  const forms = new Set([...places].map(({ screen }) => screen));
  return screens.some(
    ({ key = '', state }) => forms.has(key) || (state !== undefined && includeForm(state.routes)),
  );
}
