import { Animated } from 'react-native';

// FlashList always asks for the native driver for its sticky headers, and react-native-web, which
// has none, would log a warning.
const { event } = Animated;
Object.assign(Animated, {
  event: ((mapping, config) =>
    event(mapping, { ...config, useNativeDriver: false })) as typeof event,
});
