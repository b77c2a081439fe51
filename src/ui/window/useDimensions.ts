import { useEffect, useState } from 'react';
import { Dimensions, Platform } from 'react-native';

// A browser's window may be much smaller than the screen, which is not the app's to fill.
const screenOf = Platform.OS === 'web' ? 'window' : 'screen';

/** The sizes of the app's window and of all the room that the device has for it. */
export function useDimensions() {
  const [dimensions, setDimensions] = useState(read);
  useEffect(() => {
    const subscription = Dimensions.addEventListener('change', () => setDimensions(read()));
    return () => subscription.remove();
  }, []);
  return dimensions;
}

const read = () => ({ window: Dimensions.get('window'), screen: Dimensions.get(screenOf) });
