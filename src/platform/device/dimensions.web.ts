// biome-ignore lint/style/noRestrictedImports: this module is the wrapper
import { Dimensions, type LayoutRectangle, type ScaledSize, type View } from 'react-native';

/** The size of the app's window, and of all the room that the device has for it. */
export type GetDimensions = () => { window: ScaledSize; screen: ScaledSize };
/** Returns the function that stops listening. */
export type OnDimensionsChange = (listener: () => void) => () => void;
/** Where a view is, from the app's top left corner: the origin of `ModalLayer` and `TopLayer`. */
export type MeasureInApp = (view: View, onMeasured: (place: LayoutRectangle) => void) => void;

// In a wide window the app stands in a centred column, which public/index.html lays out.
const COLUMN_WIDTH = Number.parseFloat(
  getComputedStyle(document.documentElement).getPropertyValue('--column-width'),
);

// Kept until it changes, because reading it while a screen renders lays out the page once more.
let height: number | undefined;
const forgetHeight = () => {
  height = undefined;
};
window.addEventListener('resize', forgetHeight, { capture: true });

export const getDimensions: GetDimensions = () => {
  const viewport = Dimensions.get('window');
  // Safari takes a phone's keyboard off the viewport's height, at times even after it has gone.
  height ??= document.documentElement.clientHeight;
  const column = { ...viewport, width: Math.min(viewport.width, COLUMN_WIDTH), height };
  // The app can't fill the monitor, so the column counts as the screen too.
  return { window: column, screen: column };
};

export const onDimensionsChange: OnDimensionsChange = (listener) => {
  const subscription = Dimensions.addEventListener('change', listener);
  return () => subscription.remove();
};

export const measureInApp: MeasureInApp = (view, onMeasured) =>
  view.measure((_x, _y, width, height, pageX, y) => {
    const margin = (Dimensions.get('window').width - getDimensions().window.width) / 2;
    onMeasured({ x: pageX - margin, y, width, height });
  });
