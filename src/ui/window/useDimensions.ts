import { useEffect, useState } from 'react';
import { getDimensions, onDimensionsChange } from '@/platform/device/dimensions';

/**
 * The sizes of the app's window and of the screen. In a wide browser window both are the size of
 * the app's column, while React Native's `useWindowDimensions` would give the whole window's.
 */
export function useDimensions() {
  const [dimensions, setDimensions] = useState(getDimensions);
  useEffect(() => onDimensionsChange(() => setDimensions(getDimensions())), []);
  return dimensions;
}
