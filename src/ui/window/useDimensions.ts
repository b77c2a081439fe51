import { useEffect, useState } from 'react';
import { Dimensions, Platform } from 'react-native';

// In a browser the app can only use the window, so the window counts as the screen.
const screenOf = Platform.OS === 'web' ? 'window' : 'screen';

/** The sizes of the app's window and of the screen. */
export function useDimensions() {
  const [dimensions, setDimensions] = useState(read);
  useEffect(() => {
    const subscription = Dimensions.addEventListener('change', () => setDimensions(read()));
    return () => subscription.remove();
  }, []);
  return dimensions;
}

const read = () => ({ window: Dimensions.get('window'), screen: Dimensions.get(screenOf) });
