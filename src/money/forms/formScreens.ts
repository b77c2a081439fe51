import { NavigationRouteContext } from '@react-navigation/native';
import { use, useEffect } from 'react';

type Screen = { key?: string; state?: { routes: Screen[] } };

/** The screen of each text field that exists. Covered screens keep theirs. */
const places = new Set<{ screen: string; isSearch: boolean }>();

/** Makes the screen of a text field count as a form, or only as a search. */
export function useFormScreen(isSearch: boolean) {
  const screen = use(NavigationRouteContext)?.key;
  useEffect(() => {
    if (!screen) return;
    const place = { screen, isSearch };
    places.add(place);
    return () => {
      places.delete(place);
    };
  }, [screen, isSearch]);
}

/**
 * Whether there is a form among these screens or inside them. Closing it would lose what was typed. A
 * search can be closed by whoever goes elsewhere, and counts only with `orSearch`.
 */
export function includeForm(screens: Screen[], orSearch = false): boolean {
  const forms = new Set(
    [...places].filter(({ isSearch }) => orSearch || !isSearch).map(({ screen }) => screen),
  );
  return screens.some(
    ({ key = '', state }) =>
      forms.has(key) || (state !== undefined && includeForm(state.routes, orSearch)),
  );
}
