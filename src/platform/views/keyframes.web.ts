import Animated from 'react-native-reanimated';

// Reanimated adds its keyframes to the page soon after this is first read. In Safari 16, what enters
// before them stays hidden, such as the first welcome picture.
export const { View } = Animated;
