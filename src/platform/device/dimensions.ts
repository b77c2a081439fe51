// biome-ignore lint/style/noRestrictedImports: this module is the wrapper
import { Dimensions } from 'react-native';
import type { GetDimensions, MeasureInApp, OnDimensionsChange } from './dimensions.web';

export const getDimensions: GetDimensions = () => ({
  window: Dimensions.get('window'),
  screen: Dimensions.get('screen'),
});

export const onDimensionsChange: OnDimensionsChange = (listener) => {
  const subscription = Dimensions.addEventListener('change', listener);
  return () => subscription.remove();
};

export const measureInApp: MeasureInApp = (view, onMeasured) =>
  view.measure((_x, _y, width, height, x, y) => onMeasured({ x, y, width, height }));
