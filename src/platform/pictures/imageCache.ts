import { Image } from 'expo-image';

/** Clears cached images. */
export const imageCache = {
  clearMemory: () => Image.clearMemoryCache(),
  clearDisk: () => Image.clearDiskCache(),
};
